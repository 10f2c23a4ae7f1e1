import { isWebAddress } from '../device/address-scheme';
import { escapeHtml } from './escape-html';

const ALLOWED_ELEMENTS = new Set(
  (
    'a abbr b blockquote br code dd div dl dt em h1 h2 h3 h4 h5 h6 hr i li ol p pre s small span strong ' +
    'sub sup table tbody td tfoot th thead tr u ul'
  ).split(' '),
);
const VOID_ELEMENTS = new Set(['br', 'hr']);
/** Removed together with their content, which is not text for the user. */
const REMOVED_ELEMENTS = new Set(
  (
    'applet audio embed frameset iframe math noembed noframes noscript object script select style svg ' +
    'template textarea title video xmp'
  ).split(' '),
);
/** Classes of the status icon in ticket alerts. */
const ALLOWED_CLASS = /^alert-[\w-]+$/;

/**
 * Returns the text with its basic formatting and its links to web pages. The HTML is rebuilt from the allowed
 * elements above, so no script, event handler, frame, image or style gets through, known or not. Of other
 * elements, only the text is kept.
 */
export function safeHtml(text: string): string {
  if (!text.includes('<')) return text;
  // The parsed document has no window, so no script in it runs and nothing is loaded.
  return serializeChildren(new DOMParser().parseFromString(text, 'text/html').body);
}

function serializeChildren(parent: Node): string {
  return [...parent.childNodes].map(serializeNode).join('');
}

function serializeNode(node: Node): string {
  if (node.nodeType === Node.TEXT_NODE) return escapeHtml(node.nodeValue ?? '');
  if (!(node instanceof Element) || REMOVED_ELEMENTS.has(node.localName)) return '';
  const name = node.localName;
  if (!ALLOWED_ELEMENTS.has(name)) return serializeChildren(node);
  const openingTag = `<${name}${serializeAttributes(node)}>`;
  return VOID_ELEMENTS.has(name) ? openingTag : `${openingTag}${serializeChildren(node)}</${name}>`;
}

function serializeAttributes(element: Element): string {
  const classes = [...element.classList].filter((name) => ALLOWED_CLASS.test(name)).join(' ');
  const href = element.localName === 'a' ? element.getAttribute('href') : null;
  const link = href && isWebAddress(href) ? ` href="${escapeHtml(href)}"` : '';
  return classes ? `${link} class="${classes}"` : link;
}
