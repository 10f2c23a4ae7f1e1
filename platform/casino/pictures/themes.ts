/** How the name of a game is written. */
export interface Lettering {
  readonly font: keyof typeof FONTS;
  readonly size: number;
  /** Gradient of the letters, from top to bottom. */
  readonly face?: Colours;
  readonly edge: string;
  readonly turn?: number;
}

type Colours = readonly [light: string, middle: string, dark: string];

export interface Theme {
  /** Background colours from the centre to the edges, behind the drawing of the same name in the folder `art`. */
  readonly background: Colours;
  /** Vertical position of the centre. */
  readonly middle: number;
  /** Dark colour behind the name. */
  readonly foot: string;
  readonly name: Lettering;
}

/** Font families, with the average width of a letter relative to its height. */
export const FONTS = {
  round: { width: 0.7, family: "'URW Gothic',Futura,sans-serif" },
  old: { width: 0.7, family: "'P052','Palatino Linotype',serif" },
  fat: { width: 0.74, family: "'URW Bookman','Bookman Old Style',serif" },
  slim: { width: 0.7, family: "'Nimbus Sans Narrow','Arial Narrow',sans-serif" },
  wide: { width: 0.77, family: "'DejaVu Sans',Verdana,sans-serif" },
} as const;

/** Themes of games. */
export const THEMES = {
  seven: {
    background: ['#ff5a2c', '#b80d1e', '#3a0012'],
    middle: 170,
    foot: '#2b0008',
    name: { font: 'fat', size: 48, edge: '#3b0d02' },
  },
  plums: {
    background: ['#c7f28a', '#3f9b3a', '#0b3318'],
    middle: 170,
    foot: '#06210f',
    name: { font: 'fat', size: 58, face: ['#fff', '#e4ff9a', '#7fd13a'], edge: '#12310a', turn: -4 },
  },
  cherries: {
    background: ['#ffc53a', '#f0500c', '#4a0502'],
    middle: 220,
    foot: '#350300',
    name: { font: 'wide', size: 48, face: ['#fffbd0', '#ffd21f', '#ff7a00'], edge: '#3b0d02' },
  },
  crystals: {
    background: ['#b18cff', '#4b1fb0', '#12053c'],
    middle: 170,
    foot: '#0d0330',
    name: { font: 'round', size: 46, face: ['#fff', '#e2d0ff', '#a678ff'], edge: '#1c0650' },
  },
  book: {
    background: ['#5ff0e0', '#0c8fa6', '#032a45'],
    middle: 170,
    foot: '#021d33',
    name: { font: 'old', size: 54, face: ['#fff', '#ffe9a6', '#e6a324'], edge: '#04243f' },
  },
  lantern: {
    background: ['#7a2b8a', '#2b1156', '#0b0424'],
    middle: 170,
    foot: '#0b0322',
    name: { font: 'old', size: 54, face: ['#fff7c8', '#ffc53a', '#e8590c'], edge: '#3a0414' },
  },
  amber: {
    background: ['#ffb347', '#8a3d0a', '#1b0a05'],
    middle: 190,
    foot: '#140705',
    name: { font: 'old', size: 62, face: ['#fff8d8', '#ffcf52', '#d9730a'], edge: '#2c1003' },
  },
  sweets: {
    background: ['#fff0fb', '#ff9fd6', '#a02c94'],
    middle: 130,
    foot: '#5c1470',
    name: { font: 'fat', size: 52, face: ['#fff', '#ffd0ec', '#ff6db6'], edge: '#6b0f5c', turn: -3 },
  },
  thunder: {
    background: ['#9fb4ff', '#3c3aa8', '#0a0838'],
    middle: 120,
    foot: '#070530',
    name: { font: 'old', size: 50, face: ['#fff', '#ffe28a', '#f0a014'], edge: '#0d0a45' },
  },
  owl: {
    background: ['#5d86d6', '#1d2f78', '#060a2a'],
    middle: 140,
    foot: '#040720',
    name: { font: 'fat', size: 54, face: ['#fff', '#dce8ff', '#7fa4ff'], edge: '#0a1142' },
  },
  crown: {
    background: ['#e8fbff', '#5cc6f2', '#0a3a7a'],
    middle: 150,
    foot: '#062a5e',
    name: { font: 'old', size: 54, face: ['#fff', '#d8f6ff', '#62c4f5'], edge: '#07336a' },
  },
  comet: {
    background: ['#3a4dff', '#1a1466', '#05041f'],
    middle: 90,
    foot: '#05031c',
    name: { font: 'wide', size: 58, face: ['#fff', '#ffd1dc', '#ff5a7a'], edge: '#2a0838', turn: -4 },
  },
  roulette: {
    background: ['#2fae78', '#0a5a3c', '#032018'],
    middle: 150,
    foot: '#021711',
    name: { font: 'round', size: 50, face: ['#fff', '#ffe9a6', '#e6a324'], edge: '#03241a' },
  },
  cards: {
    background: ['#2a86c9', '#0c3f78', '#03142e'],
    middle: 150,
    foot: '#020e22',
    name: { font: 'slim', size: 56, face: ['#fff', '#d8ecff', '#7fbcf5'], edge: '#041c3c' },
  },
  wheel: {
    background: ['#ff9ae0', '#a31ea8', '#2a0542'],
    middle: 160,
    foot: '#240338',
    name: { font: 'round', size: 52, face: ['#fff', '#ffe28a', '#ff9f1a'], edge: '#3c064c' },
  },
  dice: {
    background: ['#ffd76a', '#e0860c', '#5a2003'],
    middle: 170,
    foot: '#421502',
    name: { font: 'round', size: 54, edge: '#4a1402', turn: -3 },
  },
  pepper: {
    background: ['#d8f25a', '#5a9e1a', '#123a08'],
    middle: 160,
    foot: '#0c2a05',
    name: { font: 'fat', size: 50, face: ['#fff', '#ffe07a', '#ff7a1a'], edge: '#4a0a02', turn: -3 },
  },
  horseshoe: {
    background: ['#7fe08a', '#168a4a', '#04301c'],
    middle: 160,
    foot: '#02200f',
    name: { font: 'slim', size: 60, edge: '#0a2c10', turn: -3 },
  },
  bells: {
    background: ['#ff8f5a', '#c21f3a', '#3c0424'],
    middle: 150,
    foot: '#2c021c',
    name: { font: 'fat', size: 66, edge: '#4a0620' },
  },
  fruits: {
    background: ['#fff2a0', '#ff9d1f', '#a8280a'],
    middle: 160,
    foot: '#7a1a04',
    name: { font: 'fat', size: 52, face: ['#fff', '#fff3a0', '#ffc21f'], edge: '#6b1502', turn: -4 },
  },
  draw: {
    background: ['#8fe0ff', '#1f74d0', '#06204f'],
    middle: 150,
    foot: '#041a42',
    name: { font: 'round', size: 50, face: ['#fff', '#d0efff', '#6ac4ff'], edge: '#052455' },
  },
  penalties: {
    background: ['#b8f08a', '#2f9e4a', '#0a3a1f'],
    middle: 120,
    foot: '#052812',
    name: { font: 'slim', size: 76, face: ['#fff', '#e8ffd8', '#9be15d'], edge: '#06301a' },
  },
} satisfies Record<string, Theme>;

export type ThemeName = keyof typeof THEMES;
