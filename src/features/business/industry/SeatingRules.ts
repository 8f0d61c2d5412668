/** Partner position in a shop. `refId` is the partner's id; 0 or less if the position is empty. */
interface Place {
  readonly index: number;
  readonly refId: number;
  readonly unlock: boolean;
}

interface Move {
  readonly index: number;
  readonly refId: number;
}

/** Plans how the best partners get the positions in a shop. `ranked` lists partner ids, the best first. */
export function planSeating(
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
