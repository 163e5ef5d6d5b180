import { signal } from '@preact/signals';

/** The switch through which a form disables its continue button while a sheet or an action bar shows it. */
export class ConfirmEnabledFlag {
  readonly disabled = signal(false);

  setConfirmDisabled(disabled: boolean): void {
    this.disabled.value = disabled;
  }
}
