import { allowedWalletsFor } from '../../../catalogue/states/allowedWalletsFor';
import { WalletChooserField } from '../../../payment/lastLook/WalletChooserField';
import { runScriptSafely } from '../../../script';
import { boolean, numberValue, or, required, script } from '../../format/attributes';
import { kind } from '../../format/kind';
import flow from '../layout/flow.module.css';

/** The app's own choice of the account that pays, which tells the page's script after every change. */
export const WuruChooseWallet = kind(
  {
    amount: required(numberValue),
    checkBalance: or(boolean, true),
    addTelco: boolean,
    justTelco: boolean,
    onLowBalance: script,
  },
  ({ onLowBalance, ...settings }, { context }) => {
    // It may change once the platform has told whose page this is.
    const allowWallets = allowedWalletsFor(context.data.page.code);
    return (
      <div class={flow.wide}>
        <WalletChooserField
          {...settings}
          allowWallets={allowWallets}
          onChoiceChange={(isBlocked, wallet) => {
            if (!onLowBalance) return;
            runScriptSafely(onLowBalance, context, {
              _lowBalance: isBlocked,
              _selectedWallet: wallet ?? null,
            });
          }}
        />
      </div>
    );
  },
);
