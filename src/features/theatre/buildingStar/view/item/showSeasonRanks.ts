/*
 * Shows the player's standing in two theatre rankings and keeps it current. `bindSeasonRanks`
 * wires the button and the notification to a row; `showSeasonRanks` reads both rankings from the
 * proxy and redraws all four labels.
 */
import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import type { CommonMyRankVO } from '#features/contests/rank/CommonRankVO';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { pushView } from '#kit/view/tap';
import { BuildingStarProxy } from '../../BuildingStarProxy';

interface Row extends Node {
  readonly labNum: Label;
  readonly labGet: Label;
  readonly labIntegral: Label;
  readonly labRank: Label;
  readonly btnRank: Node;
}

const GREEN = '#57a74f';
const RED = '#ea4d49';

/** Updates a row with the player's season ranks whenever a ranking of the theatre has loaded. */
export function bindSeasonRanks(row: Row): void {
  row.btnRank.on('click', row, () => pushView(row.btnRank, 'BuildingStarRankActivityDetailView'));
  AppFacade.it.listen(
    row,
    onAny([NotifyName.BUILDING_STAR_RANK_SHOW], () => showSeasonRanks(row)),
  );
}

/**
 * Can also be called directly, to fill a row without waiting for the next notification.
 */
export function showSeasonRanks({ labNum, labGet, labIntegral, labRank }: Row): void {
  // `myKillRankVO` supplies the number of shows and the rank in `labGet`; `myTotalRankVO` supplies
  // the score and the rank in `labRank`.
  const { myKillRankVO: shows, myTotalRankVO: score } = BuildingStarProxy.re;
  labNum.text = `${rankedValue(shows)}${Language.p84}`;
  labIntegral.text = MathUtil.brief(rankedValue(score));
  for (const [label, own] of [
    [labGet, shows],
    [labRank, score],
  ] as const) {
    // A ranking that is null and a rank of 0 both count as unranked and get the fixed text in red.
    // A rank of 12 is formatted into the text and shown in green.
    const rank = own?.getRank() ?? 0;
    label.text = rank > 0 ? StringUtil.format(Language.p508, rank) : Language.p174;
    label.color = rank > 0 ? GREEN : RED;
  }
}

/** The player's value in a ranking, such as the total score; 0 if unranked. */
const rankedValue = (own: CommonMyRankVO | null): number => (own && own.getRank() > 0 ? own.getValue() : 0);
