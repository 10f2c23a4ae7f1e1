/**
 * Thin scroll bars for the desktop's scrollable areas with a shadow root, to which the page's styles don't
 * apply.
 */
export const SCROLL_STYLE = `
  ::-webkit-scrollbar, .scroll-y::-webkit-scrollbar { width: 4px; height: 4px; border: 1px solid var(--qz-line); }
  ::-webkit-scrollbar-track, .scroll-y::-webkit-scrollbar-track { border-radius: 4px; background: var(--qz-line); }
  ::-webkit-scrollbar-thumb, .scroll-y::-webkit-scrollbar-thumb { border-radius: 4px; background: #888; }
  ::-webkit-scrollbar-thumb:hover, .scroll-y::-webkit-scrollbar-thumb:hover { background: var(--ion-color-primary); }
`;
