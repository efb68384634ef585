/*
 * Runs the cloud service as a child process for tests, with its port, folder and log name derived
 * from the test's process id. Construction forks and returns once the service answers; destruction
 * stops it and deletes its files. Stop followed by Start restarts it on the same folder.
 */
#pragma once
#include "engine/core/Files.h"
#include "platform/cloud/CloudClient.h"

#include <chrono>
#include <csignal>
#include <fcntl.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

// The real cloud service on this machine, in its own folder.
class CloudServer {
public:
    CloudServer() { Start(); }
    // Starts a second service on the first one's database, for example on port 14567 beside 24567.
    // The first must outlive it.
    explicit CloudServer(const CloudServer& other) : _port(other._port - 10000), _databaseOf(other._folder) { Start(); }
    ~CloudServer() {
        Stop();
        std::filesystem::remove_all(_folder);
        std::filesystem::remove(LogFile());
    }
    const std::string& Address() const { return _address; }
    int Port() const { return _port; }
    std::string MasterKey() const { return ReadFile(_folder + "/master.key").value(); }
    pid_t Database() const { return std::stoi(ReadFile(_folder + "/database/postmaster.pid").value()); }

    std::string Log() const {
        return ReadFile(LogFile()).value_or("no word of it") + ReadFile(_folder + "/database.log").value_or("");
    }
    void Start() {
        _process = fork();
        if (_process == 0) Become();
        CloudClient client(_address);
        CloudClient::Texts values;
        while (client.LoadValues(values) == ICloud::Answer::Failed) {
            if (waitpid(_process, nullptr, WNOHANG) != 0) FAIL("the cloud service didn't start: " << Log());
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
        }
    }
    void Stop() {
        if (!_process) return;
        // A process paused by SIGSTOP handles SIGINT only once it continues, so without this the
        // waitpid below could hang.
        Signal(SIGCONT);
        Signal(SIGINT);
        waitpid(std::exchange(_process, 0), nullptr, 0);
    }
    void Signal(int signal) { kill(_process, signal); }

private:
    std::string LogFile() const { return _folder + ".log"; }
    [[noreturn]] void Become() {
        setenv("PORT", std::to_string(_port).c_str(), 1);
        if (!_databaseOf.empty()) {
            setenv("PGHOST", _databaseOf.c_str(), 1);
            setenv("PGDATABASE", "postgres", 1);
        }
        int log = open(LogFile().c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
        dup2(log, 1);
        dup2(log, 2);
        execl(OTTILIE_SOURCE "/tools/cloud/start", "start", _folder.c_str(), nullptr);
        // Reached only if execl fails; _exit skips the exit handlers inherited from the test
        // process.
        _exit(1);
    }
    // Must stay declared before the address and the folder, whose initializers read it.
    int _port = 20000 + getpid() % 10000;
    std::string _address = "http://127.0.0.1:" + std::to_string(_port) + "/cloud";
    std::string _folder = "/var/tmp/ottilie-test-cloud-" + std::to_string(_port);
    std::string _databaseOf; // the folder of the service whose database this one uses
    pid_t _process = 0;
};
