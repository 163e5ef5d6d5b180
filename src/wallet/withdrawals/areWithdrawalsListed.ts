import { configValue } from '../../backend/configValue';

/** Whether withdrawals that wait for the customer's yes stand among the messages, where the operator wants them. */
export function areWithdrawalsListed(): boolean {
  return configValue('AGENT_CASHOUT_AVAILABILITY', 'boolean', false);
}
