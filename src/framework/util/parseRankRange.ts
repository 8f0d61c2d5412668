export interface RankRange {
  readonly from: number;
  readonly to: number;
  readonly label: string;
  has(place: number): boolean;
}

/** Parses a range of ranks from a design table: "4_10", or "1" for a single rank. */
export function parseRankRange(text: string): RankRange {
  const [from = 0, to = from] = text.split('_').map(Number);
  return {
    from,
    to,
    label: from === to ? `${from}` : `${from}-${to}`,
    has: (place) => place >= from && place <= to,
  };
}
