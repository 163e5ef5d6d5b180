import { ClosedServiceGuard } from './ClosedServiceGuard';
import { SessionGuard } from './SessionGuard';

/** What holds for all pages of customers. */
export const forCustomers = [new SessionGuard(), new ClosedServiceGuard()];
