const TEXTS = {
  sr: { message: 'Internet konekcija nije stabilna. Učitajte aplikaciju ponovo.', button: 'U redu' },
  en: { message: 'Internet connection is not stable. Reload the app.', button: 'Ok' },
};

const LAYER_STYLE = `position:fixed;inset:0;z-index:100000;display:flex;align-items:center;justify-content:center;
  background:rgba(0,0,0,.5);font:16px/1.4 system-ui,sans-serif`;
const ALERT_STYLE = `width:270px;border-radius:14px;overflow:hidden;background:#fff;color:#10201a;text-align:center`;
const BUTTON_STYLE = `width:100%;min-height:44px;border:0;border-top:1px solid #d5ddd9;background:none;color:#06402d;
  font:600 16px system-ui,sans-serif;cursor:pointer;outline-offset:-4px`;

/**
 * Covers the page while the platform doesn't respond. Built without the framework and with its own texts, since
 * neither the application nor the language files may be loaded yet. Returns a function that removes the overlay.
 */
export function showNetworkError(
  document: Document,
  language: string | null,
  reload: () => void,
): () => void {
  const { message, button } = language === 'sr' ? TEXTS.sr : TEXTS.en;
  const layer = document.createElement('div');
  layer.className = 'network-error';
  layer.style.cssText = LAYER_STYLE;

  const alert = document.createElement('div');
  alert.setAttribute('role', 'alertdialog');
  alert.setAttribute('aria-label', message);
  alert.style.cssText = ALERT_STYLE;

  const text = document.createElement('p');
  text.textContent = message;
  text.style.cssText = 'margin:0;padding:20px 16px';

  const confirm = document.createElement('button');
  confirm.type = 'button';
  confirm.textContent = button;
  confirm.style.cssText = BUTTON_STYLE;
  confirm.addEventListener('click', reload);

  alert.append(text, confirm);
  layer.append(alert);
  document.body.append(layer);
  confirm.focus();
  return () => layer.remove();
}
