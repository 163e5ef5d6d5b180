import type { PageSpec } from '../../core/navigation/route';
import { countsUse } from '../guards/countsUse';
import { needsZmyAccount } from '../guards/needsZmyAccount';
import { financialServicesModule } from './financialServicesModule';
import { qrPaymentModule } from './qrPaymentModule';
import { comingSoon, moduleOf, mount, page } from './rows';

const zmyHomePage: PageSpec['load'] = () =>
  import('../../wallet/accounts/home/ZmyHomePage').then((it) => it.ZmyHomePage);

const lastTransactionPage: PageSpec['load'] = () =>
  import('../../wallet/accounts/history/LastTransactionPage').then((it) => it.LastTransactionPage);

const cancellationPage: PageSpec['load'] = () =>
  import('../../wallet/accounts/reversal/TransactionCancellationPage').then(
    (it) => it.TransactionCancellationPage,
  );

const transferModule = moduleOf({
  '': page('/', () => import('../../wallet/transfers/SendMoneyPage').then((it) => it.SendMoneyPage)),
});

const tariffsModule = moduleOf({
  '': page('/', () =>
    import('../../wallet/accounts/tariffs/TariffCalculatorPage').then((it) => it.TariffCalculatorPage),
  ),
});

const billsModule = moduleOf({
  '': page('/', comingSoon('BILLERS')),
});

export const zmyModule = moduleOf({
  send_money: mount('/transfert/from-wallet', transferModule, [
    countsUse('ZMY.SERVICES.TRANSFERT'),
    needsZmyAccount,
  ]),
  qr_payment: mount('/qrcode-payment', qrPaymentModule, [countsUse('BOTTOM_NAVBAR.QR_CODE')]),
  tariff: mount('/tarifs', tariffsModule),
  bills: mount('/bills', billsModule, [countsUse('ZMY.SERVICES.BILLERS')]),
  '': page('/', zmyHomePage, [countsUse('ZMY.SERVICES.BILLERS')]),
  last_transaction: page('/last-transactions', lastTransactionPage, [
    countsUse('ZMY.SERVICES.LAST_TRANSACTIONS'),
    needsZmyAccount,
  ]),
  active_qr_card: page('/activate-card', comingSoon('ACTIVATE_CARD'), [
    countsUse('ZMY.SERVICES.ACTIVATE_CARD'),
  ]),
  cashin: page('/cashin', comingSoon('CASHIN'), [countsUse('ZMY.SERVICES.CASHIN')]),
  cashout: page('/cashout', comingSoon('CASHOUT'), [countsUse('ZMY.SERVICES.CASHOUT')]),
  financial_services: mount('/financial-services/', financialServicesModule, [
    countsUse('ZMY.SERVICES.FINANCIAL'),
  ]),
  p2p_reversal: page('/p2p-reversal', cancellationPage, [countsUse('ZMY.SERVICES.P2P_REVERSAL')]),
});
