// The cloud service: Parse Server, with its data in PostgreSQL. tools/cloud/start starts it; Ctrl+C ends both.
// Everything it keeps lies in one folder, also the master key, which is made at the first start.
import { execFileSync } from 'node:child_process';
import { randomBytes } from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

// The documents of a saved game, each a text of its own.
const documents = ['user', 'tasks', 'board', 'gifts', 'notifs', 'store', 'book', 'tutorial', 'balance', 'calendar',
    'flags', 'history', 'piggy', 'challenge', 'parts'];

const folder = path.resolve(process.argv[2] ?? 'cloud-data');
const port = Number(process.env.PORT ?? 13370);
fs.mkdirSync(folder, { recursive: true, mode: 0o700 });
if (process.getuid() === 0) { // PostgreSQL refuses to run as root
    execFileSync('chown', ['-R', 'postgres:', folder]);
    process.setgroups([]);
    process.setgid('postgres');
    process.setuid('postgres');
}
process.chdir(folder); // Parse Server puts its files here

const version = fs.readdirSync('/usr/lib/postgresql').sort((a, b) => a - b).at(-1);
const database = (program, ...options) => execFileSync(`/usr/lib/postgresql/${version}/bin/${program}`, options,
    { stdio: ['ignore', 'ignore', 'inherit', 'ignore'] }); // the fourth is the folder's lock, which has to end with this
const control = (...options) => database('pg_ctl', '-D', 'database', ...options);

if (!fs.existsSync('database/PG_VERSION'))
    database('initdb', '-D', 'database', '--auth=peer', '--encoding=UTF8', '--locale=C');
function startDatabase() {
    try {
        control('status');
    } catch { // reachable through a socket in the folder, not over the network; players' data stays out of the log
        control('start', '-w', '-l', 'database.log', '-o',
            `-c listen_addresses= -c log_min_error_statement=panic -k '${folder}'`);
    }
}
startDatabase();
setInterval(startDatabase, 5000).unref(); // somebody may have ended it
process.on('exit', () => control('stop', '-m', 'fast'));
if (!fs.existsSync('master.key')) fs.writeFileSync('master.key', randomBytes(32).toString('hex'), { mode: 0o600 });

// Parse Server cannot save on a condition, so the database does: each save must carry the version after the stored one.
// The error is the one that Parse Server hands on to the player's device, as code 137.
const guardVersions = () => database('psql', '-h', folder, '-qv', 'ON_ERROR_STOP=1', 'postgres', '-c', `
    SET client_min_messages = warning;
    CREATE UNIQUE INDEX IF NOT EXISTS one_game ON "Game" (player);
    CREATE UNIQUE INDEX IF NOT EXISTS once_each ON "Events" (player, log, start);
    CREATE OR REPLACE FUNCTION next_version() RETURNS trigger LANGUAGE plpgsql AS $$ BEGIN
        IF NEW.version IS DISTINCT FROM OLD.version + 1 THEN RAISE unique_violation; END IF;
        RETURN NEW;
    END $$;
    CREATE OR REPLACE TRIGGER next_version BEFORE UPDATE ON "Game" FOR EACH ROW EXECUTE FUNCTION next_version()`);

process.env.PARSE_SERVER_LOGS_FOLDER = 'null'; // with log files a full disk ends the server
const { ParseServer, FileSystemAdapter } = (await import('parse-server')).default;
const text = { type: 'String' }, number = { type: 'Number' };
const signedIn = { requiresAuthentication: true };
const service = await ParseServer.startApp({
    appId: 'ottilie',
    masterKey: fs.readFileSync('master.key', 'utf8'),
    serverURL: `http://127.0.0.1:${port}/cloud`,
    mountPath: '/cloud',
    host: '127.0.0.1',
    port,
    databaseURI: `postgres://${os.userInfo().username}@localhost/postgres?max=20`,
    databaseOptions: { host: folder }, // called invalid at the start, and used
    filesAdapter: new FileSystemAdapter(),
    // What the game never asks for could only fill the disk.
    routeAllowList: ['users', 'classes/Game(/\\w+)?', 'classes/Events', 'config', 'health'],
    fileUpload: { enableForAnonymousUser: false, enableForAuthenticatedUser: false },
    maxUploadSize: '4mb',
    rateLimit: [['/classes/*path', 120], ['/classes/Events', 30]].map(([requestPath, requestCount]) => ({
        requestPath, requestCount, requestTimeWindow: 60_000, zone: 'session',
        includeInternalRequests: true })), // otherwise nobody on this machine is limited
    logLevel: 'error',
    schema: {
        strict: true,
        afterMigration: guardVersions,
        definitions: [{
            className: 'Game',
            fields: { player: text, version: number, mark: text,
                ...Object.fromEntries(documents.map(name => [name, text])) },
            classLevelPermissions: { find: signedIn, get: signedIn, create: signedIn, update: signedIn,
                delete: signedIn, count: {}, addField: {} },
        }, { // what happened in the games, piece by piece; nobody changes it afterwards
            className: 'Events',
            fields: { player: text, log: text, start: number, end: number, lines: text },
            classLevelPermissions: { find: signedIn, get: {}, create: signedIn, update: {}, delete: {}, count: {},
                addField: {} },
        }],
    },
    cloud: Parse => {
        for (const name of ['Game', 'Events'])
            Parse.Cloud.beforeSave(name, ({ object, user }) => {
                if (!user) return; // the master key
                object.set('player', user.id); // whatever the device says
                object.setACL(new Parse.ACL(user));
            });
    },
});
process.removeAllListeners('uncaughtException'); // the server's own ends everything for one bad request
process.on('uncaughtException', fault => console.error('uncaught:', fault.message));
if (!service.server.listening) {
    console.error(`Port ${port} is taken; choose another with PORT=...`);
    process.exit(1);
}
console.log(`ready after ${process.uptime().toFixed(1)} s`);
