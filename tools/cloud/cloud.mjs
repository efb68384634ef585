// The cloud service: Parse Server, with its data in PostgreSQL. tools/cloud/start starts it. Without PGHOST, it runs a
// database of its own in its folder. Otherwise PGHOST, PGUSER, PGPASSWORD, PGDATABASE and PGSSLMODE name a database
// that several services can share.
import { execFile, execFileSync } from 'node:child_process';
import { randomBytes } from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';

// The documents of a saved game, each in a column of its own.
const documents = ['user', 'tasks', 'board', 'gifts', 'notifs', 'store', 'book', 'tutorial', 'balance', 'calendar',
    'flags', 'history', 'piggy', 'challenge', 'parts'];

// All limits. A device sends about five requests a minute during play, and a whole town may share one address. Each
// process counts for itself. Limits by address don't apply to requests from this machine.
const requestsPerMinute = [['/users', 300, 'ip'], ['/classes/*path', 6000, 'ip'],
    ['/classes/*path', 120, 'session'], ['/classes/Events', 30, 'session']];
const largestRequest = '4mb';
const eventsPerDay = 50_000_000; // bytes for each player. A device without network collects up to half of that
const sessionDays = 30; // then the game signs in again
const longestQuery = 30_000; // ms in the database

const folder = path.resolve(process.argv[2]);
const port = Number(process.env.PORT ?? 13370);
if (process.getuid() === 0) { // PostgreSQL refuses to run as root
    execFileSync('chown', ['-R', 'postgres:', folder]);
    process.setgroups([]);
    process.setgid('postgres');
    process.setuid('postgres');
}
process.chdir(folder);

const ownsDatabase = !process.env.PGHOST;
if (ownsDatabase) Object.assign(process.env, { PGHOST: folder, PGDATABASE: 'postgres' });
process.env.PGUSER ??= os.userInfo().username;

const isThere = fs.existsSync('database/PG_VERSION');
const version = isThere ? fs.readFileSync('database/PG_VERSION', 'utf8').trim()
    : fs.readdirSync('/usr/lib/postgresql').sort((a, b) => a - b).at(-1);
const database = (program, ...options) => execFileSync(`/usr/lib/postgresql/${version}/bin/${program}`,
    ['-D', 'database', ...options],
    { stdio: ['ignore', 'ignore', 'inherit', 'ignore'] }); // the database mustn't keep the folder's lock, the fourth
function startDatabase() {
    try {
        database('pg_ctl', 'status');
    } catch { // reachable only through a socket in the folder. Players' data stays out of the log
        database('pg_ctl', 'start', '-w', '-l', 'database.log', '-o',
            `-c listen_addresses= -c log_min_error_statement=panic -k '${folder}'`);
    }
}
if (ownsDatabase) {
    if (!isThere) database('initdb', '--auth=peer', '--encoding=UTF8', '--locale=C');
    startDatabase();
    process.on('exit', () => database('pg_ctl', 'stop', '-m', 'fast'));
}
const inDatabase = (sql, options) => promisify(execFile)('psql', ['-qXv', 'ON_ERROR_STOP=1', '-c', sql], options);

// Parse Server looks up the session at each request, but has no index for that. Nor can it save on a condition, so the
// database checks that each save has the version after the stored one. Parse Server passes on a unique_violation to the
// player's device, as code 137.
const prepareTables = () => inDatabase(`
    SET client_min_messages = warning;
    CREATE INDEX IF NOT EXISTS by_token ON "_Session" ("sessionToken");
    CREATE UNIQUE INDEX IF NOT EXISTS one_game ON "Game" (player);
    CREATE UNIQUE INDEX IF NOT EXISTS once_each ON "Events" (player, log, start);
    CREATE OR REPLACE FUNCTION next_version() RETURNS trigger LANGUAGE plpgsql AS $$ BEGIN
        IF NEW.version IS DISTINCT FROM OLD.version + 1 THEN RAISE unique_violation; END IF;
        RETURN NEW;
    END $$;
    CREATE OR REPLACE TRIGGER next_version BEFORE UPDATE ON "Game" FOR EACH ROW EXECUTE FUNCTION next_version()`);

// The query sorts more than fits into its memory, so it fails if the database's disk is full, as a save would.
let trouble;
async function lookAfterDatabase() {
    const sort = "SET work_mem = '64kB'; SELECT count(*) FROM (SELECT generate_series(1, 50000) ORDER BY 1 DESC) _";
    trouble = await inDatabase(sort, { timeout: 5000 })
        .then(() => undefined, fault => fault.stderr || 'no answer from the database');
    if (trouble) console.error(trouble);
    if (trouble && ownsDatabase) startDatabase();
}

const sentToday = new Map(); // bytes of events by player
setInterval(() => sentToday.clear(), 86400_000).unref();
function countEvents(player, lines) {
    const bytes = (sentToday.get(player) ?? 0) + Buffer.byteLength(lines);
    if (bytes > eventsPerDay) throw 'Enough for today.';
    sentToday.set(player, bytes);
}

if (!fs.existsSync('master.key')) fs.writeFileSync('master.key', randomBytes(32).toString('hex'), { mode: 0o600 });

(await import('winston')).default.level = 'error'; // no advice about options that will change in a later version
process.env.PARSE_SERVER_LOGS_FOLDER = 'null'; // with log files, a full disk would stop the server
const { ParseServer, FileSystemAdapter } = (await import('parse-server')).default;
const { PostgresStorageAdapter } =
    (await import('parse-server/lib/Adapters/Storage/Postgres/PostgresStorageAdapter.js')).default;
const isPlayersFault = fault => typeof fault?.code === 'number' && fault.code > 1; // 1: the server's fault
const text = { type: 'String' }, number = { type: 'Number' };
const signedIn = { requiresAuthentication: true };
const service = await ParseServer.startApp({
    appId: 'ottilie',
    masterKey: fs.readFileSync('master.key', 'utf8'),
    serverURL: `http://127.0.0.1:${port}/cloud`,
    verifyServerUrl: false,
    mountPath: '/cloud',
    host: process.env.HOST ?? '127.0.0.1',
    port,
    trustProxy: 'loopback, uniquelocal', // the proxy sends the player's address
    databaseAdapter: new PostgresStorageAdapter({ databaseOptions: { max: 20, statement_timeout: longestQuery } }),
    filesAdapter: new FileSystemAdapter(),
    // The game sends no other requests, and they could fill the disk.
    routeAllowList: ['users', 'classes/Game(/\\w+)?', 'classes/Events', 'config'],
    fileUpload: { enableForAnonymousUser: false, enableForAuthenticatedUser: false },
    maxUploadSize: largestRequest,
    rateLimit: requestsPerMinute.map(([requestPath, requestCount, zone]) => ({
        requestPath, requestCount, zone, requestTimeWindow: 60_000, includeInternalRequests: zone === 'session' })),
    sessionLength: sessionDays * 86400,
    logLevel: 'error',
    logLevels: { triggerBeforeError: 'silent' }, // it would log what the player sent
    loggerAdapter: { log: (_, message, fault) => isPlayersFault(fault) || console.error(message, fault?.message ?? '') },
    middleware: (request, response, next) => request.path !== '/cloud/health' ? next() :
        response.status(trouble ? 503 : 200).json({ status: trouble ? 'the database is in trouble' : 'ok' }),
    schema: {
        strict: true,
        afterMigration: prepareTables,
        definitions: [{
            className: 'Game',
            fields: { player: text, version: number, mark: text,
                ...Object.fromEntries(documents.map(name => [name, text])) },
            classLevelPermissions: { find: signedIn, get: signedIn, create: signedIn, update: signedIn,
                delete: signedIn, count: {}, addField: {} },
        }, { // pieces of the devices' event logs. Nobody can change them afterwards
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
                if (name === 'Events') countEvents(user.id, object.get('lines'));
            });
        Parse.Cloud.beforeSave(Parse.User, ({ object }) => {
            if (!object.get('authData')?.anonymous) throw 'Players sign in with a secret.';
        });
    },
});
process.removeAllListeners('uncaughtException'); // the server's own handlers would stop it after one bad request
process.on('uncaughtException', fault => console.error('uncaught:', fault.message));
if (!service.server.listening) {
    console.error(`Port ${port} is taken. Choose another one with PORT=...`);
    process.exit(1);
}
setInterval(lookAfterDatabase, 5000).unref();
console.log(`ready after ${process.uptime().toFixed(1)} s`);
