import { markup } from '#engine/text/markup';
import { BattleProxy } from '#features/story/battle/BattleProxy';
import { ColorConsts } from '#framework/enums/colours';
import { Language } from '#framework/Language';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { submit } from '#kit/view/tap';
import { ArenaWarreportItemUI } from '#ui/arena/item/ArenaWarreportItem';
import type { ArenaChallengeHistoryVO } from '../../ArenaPlayerVO';
import { ArenaUtils } from '../../ArenaUtils';
import { ArenaArrowImgCountry, ArenaImgCountry, challengeOutcome, eArenaType } from '../../reports';

const { YELLOW5, GREEN, GREEN6, PURPLE3 } = ColorConsts;
const { color } = HtmlTextUtil;

/** List item for a past arena challenge, with its outcome and a replay button. */
export class ArenaWarreportItem extends ArenaWarreportItemUI {
  set dataSource(report: ArenaChallengeHistoryVO) {
    this.setData(report);
  }

  setData(report: ArenaChallengeHistoryVO): void {
    const { battleId, oldRank, newRank, vo } = report;
    const kind = challengeOutcome(report);
    const seat = ArenaUtils.layerNumber(newRank);
    const place = seat ? `${seat.ref.buildingName} ${seat.layer}${Language.p219}` : Language.p174;
    this.imgResult.skin = ArenaImgCountry[kind];
    this.boxRank.visible = newRank !== oldRank;
    this.imgArrow.skin = ArenaArrowImgCountry[kind];
    this.labRank.text = `${Math.abs(newRank - oldRank)}`;
    this.uiHead.showName(vo.playerPersonality, '');
    this.htmlCount.html = sentence(kind, vo.nickname);
    this.htmlCurr.html = markup`${color(`${Language.p227}:`, YELLOW5)}${color(place, PURPLE3)}`;
    this.btnPlayback.clickHandler = () => submit(this.btnPlayback, () => BattleProxy.re.sendBattleReport(battleId));
  }
}

function sentence(kind: eArenaType, name: string) {
  const { p228, y155, p230, p231, p232, p233 } = Language;
  switch (kind) {
    case eArenaType.attackVictory:
      return markup`${color(p228, YELLOW5)}${color(name, GREEN)}${color(`${y155}!`, YELLOW5)}`;
    case eArenaType.attackFail:
      return markup`${color(p230, YELLOW5)}${color(name, GREEN)}${color(p231, YELLOW5)}`;
    case eArenaType.defenseVictory:
      return markup`${color(name, GREEN6)}${color(p232, GREEN)}`;
    case eArenaType.defenseFail:
      return markup`${color(name, GREEN6)}${color(p233, GREEN)}`;
  }
}
