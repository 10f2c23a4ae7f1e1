import { isWebAddress } from '../device/address-scheme';
import { plainText } from './plain-text';

const KEPT = new Set(
  (
    'a abbr b blockquote br code dd div dl dt em h1 h2 h3 h4 h5 h6 hr i li ol p pre s small span strong ' +
    'sub sup table tbody td tfoot th thead tr u ul'
  ).split(' '),
);
const WITHOUT_CONTENT = new Set(['br', 'hr']);
/** Removed together with their content, which is not text for the user. */
const DROPPED = new Set(
  (
    'applet audio embed frameset iframe math noembed noframes noscript object script select style svg ' +
    'template textarea title video xmp'
  ).split(' '),
);
/** Classes of the status icon in ticket alerts. */
const KEPT_CLASS = /^alert-[\w-]+$/;

/**
 * Returns the text with its basic formatting and its links to web pages. The HTML is rebuilt from the allowed
 * elements above, so no script, event handler, frame, image or style gets through, known or not. Of other
 * elements, only the text is kept.
 */
export function safeHtml(text: string): string {
  if (!text.includes('<')) return text;
  // The parsed document has no window, so no script in it runs and nothing is loaded.
  return contentOf(new DOMParser().parseFromString(text, 'text/html').body);
}

function contentOf(parent: Node): string {
  return [...parent.childNodes].map(written).join('');
}

function written(node: Node): string {
  if (node.nodeType === Node.TEXT_NODE) return plainText(node.nodeValue ?? '');
  if (!(node instanceof Element) || DROPPED.has(node.localName)) return '';
  const name = node.localName;
  if (!KEPT.has(name)) return contentOf(node);
  const opened = `<${name}${attributesOf(node)}>`;
  return WITHOUT_CONTENT.has(name) ? opened : `${opened}${contentOf(node)}</${name}>`;
}

function attributesOf(element: Element): string {
  const classes = [...element.classList].filter((name) => KEPT_CLASS.test(name)).join(' ');
  const href = element.localName === 'a' ? element.getAttribute('href') : null;
  const link = href && isWebAddress(href) ? ` href="${plainText(href)}"` : '';
  return classes ? `${link} class="${classes}"` : link;
}
