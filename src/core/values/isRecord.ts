export { fieldsOf, isRecord } from './fieldReaders';
