/**
 * The browser's way back leads to another page, not to one that lies behind a dialog. One that a tap
 * beside it does not close waits for its answer on any page.
 */
addEventListener('popstate', () => {
  const dialogs = document.querySelectorAll<HTMLIonAlertElement | HTMLIonModalElement>(
    'ion-alert, ion-modal',
  );
  for (const dialog of dialogs) if (dialog.backdropDismiss) void dialog.dismiss(undefined, 'backdrop');
});
