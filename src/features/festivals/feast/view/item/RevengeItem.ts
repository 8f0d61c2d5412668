import { colour } from '#assets/art/tokens';
import { GlobalData } from '#data/player/GlobalData';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdReceptionBossScoreLog } from '#protocol/net';
import { RevengeItemUI } from '#ui/feast/item/RevengeItem';
import { openRevenge } from '../openRevenge';

/** Log entry of a plunder or revenge, with the score that the player gained or lost. */
export class RevengeItem extends RevengeItemUI {
  set dataSource(log: CmdReceptionBossScoreLog) {
    this.update(log);
  }

  update(log: CmdReceptionBossScoreLog): void {
    const { atkName, defId, defName, logTime, revenge, srcUuid } = log;
    const score = longToNumber(log.score);
    const isVictim = defId === GlobalData.player.playerId;
    const isPlain = srcUuid === '';
    const deed = isVictim
      ? isPlain
        ? Language.feastRobbedBy
        : Language.w148
      : isPlain
        ? Language.w146
        : Language.w147;
    const outcome = score > 0 ? '' : isVictim ? Language.feastInVain : Language.w149;
    this.lbWhat.text = StringUtil.format(deed, isVictim ? atkName : defName) + outcome;
    this.lbTime.text = TimerUtils.format(longToNumber(logTime));
    this.lbScore.text = score > 0 ? `${isVictim ? '-' : '+'}${score}` : '';
    this.lbScore.color = isVictim ? colour.bad : colour.good;
    this.btnRevenge.visible = isVictim && isPlain && !revenge;
    this.btnRevenge.clickHandler = () => openRevenge(this.btnRevenge, log);
  }
}
