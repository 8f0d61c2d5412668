import { Minute } from '../constants';

/** Lets the browser keep something as a file, among what it has downloaded. */
export function doSave(content: BlobPart, type: string, fileName: string): void {
  const href = URL.createObjectURL(new Blob([content], { type }));
  Object.assign(document.createElement('a'), { href, download: fileName }).click();
  // It reads the content after the click.
  setTimeout(() => URL.revokeObjectURL(href), Minute);
}
