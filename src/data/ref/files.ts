/** Path of a file with packed tables. Files in Chinese have no language prefix. */
export const tableFilePath = (language: string, name: string): string =>
  `ref/${language === 'cn' ? '' : `${language}_`}${name}.json`;
