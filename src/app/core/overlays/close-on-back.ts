import { stepBack } from '../device/step-back';

/**
 * When the user goes back in the browser, closes the open dialogs, which would otherwise cover the previous
 * page. Dialogs without `backdropDismiss` need an answer and stay open.
 */
addEventListener('popstate', () => {
  const dialogs = document.querySelectorAll<HTMLIonAlertElement | HTMLIonModalElement>(
    'ion-alert, ion-modal',
  );
  for (const dialog of dialogs) if (dialog.backdropDismiss) void dialog.dismiss(undefined, 'backdrop');
});

/** Gives a dialog its own entry in the browser's history, so that the back button closes only the dialog. */
export function addHistoryEntry(dialog: HTMLIonModalElement): void {
  const close = (event: PopStateEvent) => {
    // The user came back to the dialog from a page that was opened after it.
    if (isDialogEntry()) return;
    event.stopImmediatePropagation();
    removeEventListener('popstate', close, { capture: true });
    void dialog.dismiss(undefined, 'backdrop');
  };
  history.pushState({ ...history.state, isDialog: true }, '');
  addEventListener('popstate', close, { capture: true });
  void dialog.onDidDismiss().then(() => {
    if (isDialogEntry()) stepBack();
    else removeEventListener('popstate', close, { capture: true });
  });
}

const isDialogEntry = (): boolean => !!history.state?.isDialog;
