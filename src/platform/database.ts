const DATABASE = 'yondo';
const VERSION = 1;
const TABLES = ['values', 'keys', 'files'] as const;

export type Table = (typeof TABLES)[number];

let opened: Promise<IDBDatabase> | undefined;
/** Another tab may run a newer release by now, with tables that this one doesn't know: then any version will do. */
let version: number | undefined = VERSION;

/** One table of the browser's database, within a transaction of its own. */
export async function openRows(table: Table, mode: IDBTransactionMode): Promise<IDBObjectStore> {
  opened ??= openDatabase().catch((error) => {
    opened = undefined;
    throw error;
  });
  return (await opened).transaction(table, mode).objectStore(table);
}

export function requestResult<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

export function transactionEnd(transaction: IDBTransaction): Promise<void> {
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
    transaction.onerror = () => reject(transaction.error);
  });
}

async function openDatabase(): Promise<IDBDatabase> {
  const request = indexedDB.open(DATABASE, version);
  request.onupgradeneeded = () => {
    for (const table of TABLES) {
      if (!request.result.objectStoreNames.contains(table)) request.result.createObjectStore(table);
    }
  };
  const database = await requestResult(request);
  const giveWay = () => {
    database.close();
    opened = undefined;
    version = undefined;
  };
  // A newer release waits at its start until this is closed.
  database.onversionchange = giveWay;
  // The customer has cleared the browser's data.
  database.onclose = giveWay;
  return database;
}
