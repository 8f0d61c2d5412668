import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';

type Line = Readonly<Record<'lblRank' | 'lblName' | 'lblScore', Label>>;

interface Place {
  readonly rank: number;
  readonly name: string;
  readonly score: number | bigint;
}

/** Lists the best players of a ranking that has ended. */
export function showLeaders(list: List, leaders: readonly Place[]): void {
  list.renderHandler = ({ lblRank, lblName, lblScore }: Line, index: number) => {
    const { rank, name, score } = leaders[index]!;
    lblRank.text = rank;
    lblName.text = name;
    lblScore.text = MathUtil.brief(longToNumber(score));
  };
  list.array = leaders;
}
