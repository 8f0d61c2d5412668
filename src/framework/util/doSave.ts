import { Minute } from '../constants';

/** Saves content as a file in the browser's download folder. */
export function doSave(content: BlobPart, type: string, fileName: string): void {
  const href = URL.createObjectURL(new Blob([content], { type }));
  Object.assign(document.createElement('a'), { href, download: fileName }).click();
  // Release the content later: the browser still reads it after `click` has returned.
  setTimeout(() => URL.revokeObjectURL(href), Minute);
}
