/** Where a file of packed tables lies. Chinese is the language without a prefix. */
export const refFile = (language: string, name: string): string =>
  `ref/${language === 'cn' ? '' : `${language}_`}${name}.json`;
