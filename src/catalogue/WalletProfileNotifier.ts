/** What the operator has set for the service that the customer opened last. */
export class WalletProfileNotifier {
  /** Which accounts may pay for it: "ALL", "TELCO" or "ZMY"; "" when nothing is set. */
  allowedWallets = '';
}
