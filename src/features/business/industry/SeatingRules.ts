/** A place in a shop: `refId` is who sits there, 0 or below for nobody. */
interface Place {
  readonly index: number;
  readonly refId: number;
  readonly unlock: boolean;
}

interface Move {
  readonly index: number;
  readonly refId: number;
}

/**
 * Who leaves and who sits down, so that the best sit in the open places, the very best in the first. Whoever is in her
 * place already stays.
 */
export function seatTheBest(
  places: readonly Place[],
  ranked: readonly number[],
): { readonly leave: readonly Move[]; readonly sit: readonly Move[] } {
  const wrong = places
    .filter(({ unlock }) => unlock)
    .map(({ index, refId }, rank) => ({ index, refId: Math.max(refId, 0), best: ranked[rank] ?? 0 }))
    .filter(({ refId, best }) => refId !== best);
  return {
    leave: wrong.filter(({ refId }) => refId > 0).map(({ index, refId }) => ({ index, refId })),
    sit: wrong.filter(({ best }) => best > 0).map(({ index, best }) => ({ index, refId: best })),
  };
}
