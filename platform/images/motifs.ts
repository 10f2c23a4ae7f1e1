/** Small drawings for banners and icons, in a square of 100 units, with the current colour and its shades. */
export const MOTIFS = {
  ball: `
    <circle cx="50" cy="50" r="46" fill="none" stroke="currentColor" stroke-width="5" />
    <path d="M50 33l17 12-6 20H39l-6-20z" fill="currentColor" />
    <path d="M50 33V6M67 45l26-8M61 65l16 23M39 65L23 88M33 45L7 37" stroke="currentColor" stroke-width="5" />`,
  live: `
    <circle cx="50" cy="50" r="11" fill="currentColor" />
    <path d="M29 71a30 30 0 0 1 0-42M71 29a30 30 0 0 1 0 42M14 86a51 51 0 0 1 0-72M86 14a51 51 0 0 1 0 72"
      fill="none" stroke="currentColor" stroke-width="7" stroke-linecap="round" />`,
  cards: `
    <rect x="12" y="20" width="46" height="66" rx="7" fill="currentColor" opacity=".45" transform="rotate(-12 35 53)" />
    <rect x="40" y="14" width="46" height="66" rx="7" fill="currentColor" transform="rotate(10 63 47)" />
    <path d="M63 62C49 50 50 38 57 38c4 0 6 3 6 6 0-3 2-6 6-6 7 0 8 12-6 24z" fill="#042c1f" transform="rotate(10 63 47)" />`,
  wheel: `
    <circle cx="50" cy="50" r="45" fill="none" stroke="currentColor" stroke-width="6" />
    <circle cx="50" cy="50" r="30" fill="none" stroke="currentColor" stroke-width="14" stroke-dasharray="11.78" opacity=".7" />
    <circle cx="50" cy="50" r="9" fill="currentColor" />`,
  cup: `
    <path d="M28 10h44v26a22 22 0 0 1-44 0z" fill="currentColor" />
    <path d="M28 18H12c0 18 7 26 18 27M72 18h16c0 18-7 26-18 27" fill="none" stroke="currentColor" stroke-width="6" />
    <path d="M46 56h8v16h14v14H32V72h14z" fill="currentColor" />`,
  gift: `
    <path d="M10 34h80v16H10zM16 56h30v34H16zM54 56h30v34H54z" fill="currentColor" />
    <path d="M50 32C30 32 22 10 36 10c9 0 14 12 14 22 0-10 5-22 14-22 14 0 6 22-14 22z"
      fill="none" stroke="currentColor" stroke-width="6" />`,
} as const;

/**
 * Follows the keys of MOTIFS, so a new drawing becomes a valid motif by itself, and removing one
 * makes the compiler report the places that still name it. A drawing is inserted as it stands into
 * a group that sets the colour, so it has to be a fragment without its own svg element. Banners
 * scale it by size / 100: one of 800 by 300 is wide, gives the motif 300 * 0.52 = 156 units and so
 * a scale of 1.56. Icons use it unscaled.
 */
export type Motif = keyof typeof MOTIFS;
