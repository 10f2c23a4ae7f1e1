/** A style sheet that is fetched as text, by an import with the attribute `loader: 'text'`. */
declare module '*.css' {
  const text: string;
  export default text;
}
