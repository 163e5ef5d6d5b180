import { afterAll } from 'vitest';
import { closeSharedBrowser } from './sharedBrowser';

afterAll(closeSharedBrowser);
