/*
 * Gathers the pages for money under one table: transfers, payments, deposits, withdrawals and what
 * has happened to them. Loaders and small tables are defined first and then joined in `zmyModule`,
 * where most rows name the service that has to be open. `rootModule` mounts the whole with guards
 * for customers and their account, so those aren't repeated here.
 */
import type { PageSpec } from '../../core/navigation/route';
import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { financialServicesModule } from './financialServicesModule';
import { sendMoneyPage } from './homeModule';
import { qrPaymentModule } from './qrPaymentModule';
import { moduleOf, mount, page } from './rows';

const zmyHomePage: PageSpec['load'] = () =>
  import('../../home/money/ZmyHomePage').then((it) => it.ZmyHomePage);

/**
 * Has no row and thus no address in this table. It is handed to the page of last transactions as a
 * setting, and its code stays unfetched until somebody calls `load`.
 */
const recurrentPayments: PageSpec = {
  load: () =>
    import('../../wallet/payments/autoDebit/RecurrentPaymentsView').then((it) => it.RecurrentPaymentsView),
};

/**
 * Has to stay below `recurrentPayments`: the settings object is built at once and would otherwise
 * read a constant that isn't set yet.
 */
const lastTransactionPage: PageSpec = {
  load: () => import('../../money/history/LastTransactionPage').then((it) => it.LastTransactionPage),
  settings: { recurrentPayments },
};

const cashoutPage: PageSpec['load'] = () =>
  import('../../wallet/withdrawals/cashout/CashoutPage').then((it) => it.CashoutPage);

const depositPage: PageSpec['load'] = () =>
  import('../../wallet/deposits/DepositPage').then((it) => it.DepositPage);

const cancellationPage: PageSpec['load'] = () =>
  import('../../wallet/reversal/TransactionCancellationPage').then((it) => it.TransactionCancellationPage);

/**
 * Uses the loader from `homeModule`, so that sending money opens the same page from both places.
 */
const transferModule = moduleOf({
  '': page('/', sendMoneyPage),
});

const tariffsModule = moduleOf({
  '': page('/', () =>
    import('../../money/tariffs/TariffCalculatorPage').then((it) => it.TariffCalculatorPage),
  ),
});

const activateCardPage: PageSpec['load'] = () =>
  import('../../wallet/payments/cards/ActivateCardPage').then((it) => it.ActivateCardPage);

const billsModule = moduleOf({
  '': page('/', () => import('../../wallet/payments/bills/BillersPage').then((it) => it.BillersPage)),
});

/**
 * The start page and `tariff` have no guard of their own. `qr_payment` goes by a key of the bottom
 * bar, unlike the other guarded rows, whose keys begin with `ZMY.SERVICES`.
 */
export const zmyModule = moduleOf({
  send_money: mount('/transfert/from-wallet', transferModule, [
    new ServiceKeyGuard('ZMY.SERVICES.TRANSFERT'),
  ]),
  qr_payment: mount('/qrcode-payment', qrPaymentModule, [new ServiceKeyGuard('BOTTOM_NAVBAR.QR_CODE')]),
  tariff: mount('/tarifs', tariffsModule),
  bills: mount('/bills', billsModule, [new ServiceKeyGuard('ZMY.SERVICES.BILLERS')]),
  '': page('/', zmyHomePage),
  last_transaction: page('/last-transactions', lastTransactionPage, [
    new ServiceKeyGuard('ZMY.SERVICES.LAST_TRANSACTIONS'),
  ]),
  active_qr_card: page('/activate-card', activateCardPage, [
    new ServiceKeyGuard('ZMY.SERVICES.ACTIVATE_CARD'),
  ]),
  cashin: page('/cashin', depositPage, [new ServiceKeyGuard('ZMY.SERVICES.CASHIN')]),
  cashout: page('/cashout', cashoutPage, [new ServiceKeyGuard('ZMY.SERVICES.CASHOUT')]),
  financial_services: mount('/financial-services/', financialServicesModule, [
    new ServiceKeyGuard('ZMY.SERVICES.FINANCIAL'),
  ]),
  p2p_reversal: page('/p2p-reversal', cancellationPage, [new ServiceKeyGuard('ZMY.SERVICES.P2P_REVERSAL')]),
});
