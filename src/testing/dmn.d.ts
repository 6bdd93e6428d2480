/** `import rules from '….dmn' with { loader: 'text' }` */
declare module '*.dmn' {
  const text: string;
  export default text;
}
