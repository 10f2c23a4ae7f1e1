/** Studios that make the games, with their two colours. */
export const STUDIOS = [
  { name: 'Trešnja', sign: 'cherries', colours: ['#ff7a5c', '#b50f2a'] },
  { name: 'Ponoć', sign: 'moon', colours: ['#5d74e6', '#151a4e'] },
  { name: 'Sedam mostova', sign: 'bridge', colours: ['#34c3b4', '#0a4f5c'] },
  { name: 'Kovnica', sign: 'coin', colours: ['#e9a52a', '#5c3305'] },
  { name: 'Vidra', sign: 'waves', colours: ['#93c02e', '#2c3f0c'] },
  { name: 'Oktava', sign: 'bars', colours: ['#c565ea', '#4a0f66'] },
  { name: 'Severac', sign: 'wind', colours: ['#62b9f2', '#0c3d6e'] },
  { name: 'Kaldrma', sign: 'stones', colours: ['#b39a86', '#3b2f2a'] },
  { name: 'Lampion', sign: 'lamp', colours: ['#ff9c3a', '#7a2304'] },
  { name: 'Galeb', sign: 'bird', colours: ['#8fb0c4', '#24343f'] },
  { name: 'Mesečar', sign: 'moon', colours: ['#a05fd0', '#3a0f4e'] },
  { name: 'Brod', sign: 'waves', colours: ['#3fa9b8', '#0a3a44'] },
] as const;

export type Studio = (typeof STUDIOS)[number];
