/**
 * Styles a betting page with one centred column of matches and a footer for the bets. The body is
 * a flex column at least as tall as the window, and main takes the spare height, so the footer
 * sits at the bottom and sticks there while matches scroll. Its side padding lines it up with
 * main: at 1200px both contents start at 132px, (1200 - 936) / 2 and 120 + 12. From 700px main has
 * two columns, which nav, header and paragraphs span. Markup drives the states: aria-pressed
 * colours buttons, and hidden needs !important to beat the display rules of the classes.
 */
export const ESPORTS_STYLE = `
  * { box-sizing: border-box; margin: 0 }
  [hidden] { display: none !important }
  body { min-height: 100vh; display: flex; flex-direction: column; background: #0d0f16; color: #eef0f7; font: 14px/1.35 system-ui }
  main { flex: 1; display: grid; gap: 8px; align-content: start; width: 100%; max-width: 960px; margin: 0 auto; padding: 8px 12px 16px }
  button, input { min-height: 44px; border: 0; border-radius: 8px; font: inherit; color: inherit }
  button { cursor: pointer }
  :focus-visible { outline: 2px solid #8f7bff; outline-offset: 2px }
  nav { display: flex; gap: 8px }
  nav button { padding: 0 16px; background: #1b1f2e }
  nav button[aria-pressed=true] { background: #6a4dff; color: #fff; font-weight: 700 }
  header { padding: 8px 4px }
  h1 { font-size: 20px }
  h2 { font-size: 14px; font-weight: 600; padding: 4px }
  small { display: block; color: #a3a9bd; font-size: 12px }
  .live { color: #ff6b7a }
  article { display: grid; gap: 8px; padding: 8px; border-radius: 12px; background: #161a27 }
  .match { display: grid; gap: 2px; padding: 4px; background: none; text-align: start }
  .match strong { font-size: 15px }
  .odds { display: grid; grid-template-columns: repeat(auto-fit, minmax(120px, 1fr)); gap: 6px }
  .odd { display: flex; justify-content: space-between; align-items: center; gap: 8px; padding: 0 12px; background: #232941 }
  .odd b { font-size: 16px; font-variant-numeric: tabular-nums }
  .odd[aria-pressed=true] { background: #6a4dff; color: #fff }
  main > p { padding: 48px 0; color: #a3a9bd; text-align: center }
  footer { position: sticky; bottom: 0; display: grid; gap: 8px; padding: 12px max(12px, (100% - 936px) / 2); background: #1b1f2e; border-top: 1px solid #2f3650 }
  ul { display: grid; gap: 4px; padding: 0; list-style: none }
  li { display: flex; justify-content: space-between; gap: 8px }
  .sum { display: flex; align-items: center; gap: 8px }
  input { width: 96px; padding: 0 12px; background: #0d0f16; font-size: 16px }
  .pay { flex: 1; background: #6a4dff; color: #fff; font-weight: 700 }
  .pay:disabled { opacity: .5 }
  footer p:empty { display: none }
  @media (min-width: 700px) { main { grid-template-columns: 1fr 1fr } main > :is(nav, header, p) { grid-column: 1 / -1 } }`;
