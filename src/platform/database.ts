import { restartApp } from './restartApp';

const DATABASE = 'yondo';
/**
 * A later release may raise it and add tables, but takes none away, and leaves what lies in them as this one can read it:
 * the operator may go back to this one.
 */
const VERSION = 1;
const PATIENCE_MS = 10_000;
const SILENCE = 'The browser’s database hangs';
const TABLES = ['values', 'keys', 'files'] as const;

export type Table = (typeof TABLES)[number];

let opened: Promise<IDBDatabase> | undefined;
/** After one silence nobody waits again, until the database has answered after all. */
let isSilent = false;
let isNeeded = false;

/** What this page reads or writes at the moment. */
const underWay = new Set<IDBTransaction>();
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
  const transaction = (await opened).transaction(table, mode);
  underWay.add(transaction);
  for (const end of ['complete', 'abort']) {
    transaction.addEventListener(end, () => underWay.delete(transaction));
  }
  return transaction.objectStore(table);
}

/** While nothing can go on without the database, it may take as long as it likes. */
export function needDatabase(isSo: boolean): void {
  isNeeded = isSo;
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
  if (isNeeded) return answer;
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => {
      isSilent = true;
      reject(new Error(SILENCE));
    }, PATIENCE_MS);
    void answer.then(resolve, reject).finally(() => {
      clearTimeout(timer);
      isSilent = false;
    });
  });
}

/** A newer release may have been here: in another tab, or before the operator has gone back to this one. */
async function openDatabase(): Promise<IDBDatabase> {
  const database = await openVersion(VERSION).catch((error) => {
    if (error?.name === 'VersionError') return openVersion();
    throw error;
  });
  // A newer release waits at its start until this is closed.
  database.onversionchange = letGo;
  // The customer has cleared the browser's data.
  database.onclose = letGo;
  return database;
}

/** Without a number it is the one that is there. */
async function openVersion(version?: number): Promise<IDBDatabase> {
  const request = indexedDB.open(DATABASE, version);
  request.onupgradeneeded = () => {
    for (const table of TABLES) {
      if (!request.result.objectStoreNames.contains(table)) request.result.createObjectStore(table);
    }
  };
  return requestResult(request).catch((error) => {
    // Nobody waits for it any longer, and it would keep a newer release from its start.
    request.addEventListener('success', () => request.result.close());
    throw error;
  });
}

/** What is under way is written first. */
function letGo(): void {
  void opened?.then(
    (database) => database.close(),
    () => {},
  );
  opened = undefined;
  for (const forget of forgetters) forget();
}

// A tab that the phone puts to sleep hears nothing of a newer release, which would wait for it.
globalThis.document?.addEventListener('freeze', letGo);

// iPhones may keep a page that was left, for "back", and the next start would wait for what it still reads or writes.
// Browsers that freeze such pages need no help: whoever comes back there goes on with the form or the payment that was open.
globalThis.addEventListener?.('pagehide', ({ persisted }) => {
  if (!persisted || 'onfreeze' in document) return;
  for (const transaction of underWay) {
    try {
      transaction.abort();
    } catch {
      // It is ending already.
    }
  }
  letGo();
  // Whoever comes back starts anew: what was cut off is missing.
  addEventListener('pageshow', restartApp, { once: true });
});
