/** Parses a list of seeds and ranges: "1-3,17" means 1, 2, 3 and 17. */
export function parseSeeds(text: string): number[] {
  return text.split(',').flatMap((part) => {
    const [first = 0, last = first] = part.split('-').map(Number);
    return Array.from({ length: last - first + 1 }, (_, i) => first + i);
  });
}
