const DATABASE = 'yondo';
const VERSION = 1;
const TABLES = ['values', 'keys', 'files'] as const;

export type Table = (typeof TABLES)[number];

let opened: Promise<IDBDatabase> | undefined;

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

function openDatabase(): Promise<IDBDatabase> {
  const request = indexedDB.open(DATABASE, VERSION);
  request.onupgradeneeded = () => {
    for (const table of TABLES) {
      if (!request.result.objectStoreNames.contains(table)) request.result.createObjectStore(table);
    }
  };
  return requestResult(request);
}
