const DATABASE = 'yondo';
const VERSION = 1;
const PATIENCE_MS = 10_000;
const SILENCE = 'The browser’s database hangs';
const TABLES = ['values', 'keys', 'files'] as const;

export type Table = (typeof TABLES)[number];

let opened: Promise<IDBDatabase> | undefined;
/** After one silence nobody waits again, until the database has answered after all. */
let isSilent = false;
let lateAnswer: Promise<unknown> | undefined;
/** Another tab may run a newer release by now, with tables that this one doesn't know: then any version will do. */
let version: number | undefined = VERSION;

const forgetters: (() => void)[] = [];

/** For what holds only as long as it is stored: the customer may clear the browser's data while the app is open. */
export function onDatabaseClosed(forget: () => void): void {
  forgetters.push(forget);
}

/** One table of the browser's database, within a transaction of its own. */
export async function openRows(table: Table, mode: IDBTransactionMode): Promise<IDBObjectStore> {
  if (isSilent) throw new Error(SILENCE);
  opened ??= openDatabase().catch((error) => {
    opened = undefined;
    throw error;
  });
  return (await opened).transaction(table, mode).objectStore(table);
}

/** Settles once a database that has hung answers after all. Nothing where none has. */
export function afterSilence(): Promise<unknown> | undefined {
  return lateAnswer;
}

export function requestResult<T>(request: IDBRequest<T>): Promise<T> {
  return notForEver(
    new Promise((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    }),
  );
}

export function transactionEnd(transaction: IDBTransaction): Promise<void> {
  return notForEver(
    new Promise((resolve, reject) => {
      transaction.oncomplete = () => resolve();
      transaction.onabort = () => reject(transaction.error);
      transaction.onerror = () => reject(transaction.error);
    }),
  );
}

/** A database that hangs fails in the end. */
function notForEver<T>(answer: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => {
      isSilent = true;
      lateAnswer = answer.catch(() => {});
      reject(new Error(SILENCE));
    }, PATIENCE_MS);
    void answer.then(resolve, reject).finally(() => {
      clearTimeout(timer);
      isSilent = false;
    });
  });
}

async function openDatabase(): Promise<IDBDatabase> {
  const request = indexedDB.open(DATABASE, version);
  request.onupgradeneeded = () => {
    for (const table of TABLES) {
      if (!request.result.objectStoreNames.contains(table)) request.result.createObjectStore(table);
    }
  };
  const database = await requestResult(request).catch((error) => {
    // Nobody waits for it any longer, and it would keep a newer release from its start.
    request.addEventListener('success', () => request.result.close());
    throw error;
  });
  const giveWay = () => {
    database.close();
    opened = undefined;
    version = undefined;
    for (const forget of forgetters) forget();
  };
  // A newer release waits at its start until this is closed.
  database.onversionchange = giveWay;
  // The customer has cleared the browser's data.
  database.onclose = giveWay;
  return database;
}
