import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { KFStallStreetItemUI } from '#ui/stall/kfItem/KFStallStreetItem';
import type { KFStallVO } from '../../KFStallVO';
import { showStallStars } from './KFStallIcon';

const [FULL, ROOM] = ['#b86e1e', '#1eb83c'];
const [OWN, OTHER] = ['#1d9531', '#f54c43'];
/** Stroke colours of stall names, by the stall's level. */
export const STALL_NAME_STROKES: Readonly<Record<number, string>> = { 1: '#55954e', 2: '#5a93ac', 3: '#d06d3c' };

/** Stall in the view of the night market, with its holder and income, and the remaining time of the player's team. */
export class KFStallStreetItem extends KFStallStreetItemUI {
  private stall: KFStallVO | null = null;

  set dataSource(stall: KFStallVO | null) {
    this.stall = stall;
    this.visible = stall !== null;
    this.onUpdateItem();
  }

  onUpdateItem(): void {
    const { stall } = this;
    if (!stall) return;
    const { ref, count, enemyNum, hasMyTeam } = stall;
    this.imgBg.skin = PathUtil.getNightStall(ref.icon);
    this.imgBg.scaleX = ref.scaleX;
    this.lblStallName.text = ref.name;
    this.lblStallName.strokeColor = STALL_NAME_STROKES[ref.level] ?? '';
    this.lblCount.text = `${count}/${ref.maxPlayers}`;
    this.lblCount.color = count >= ref.maxPlayers ? FULL : ROOM;
    this.lblName.text = stall.curName;
    this.lblName.color = hasMyTeam ? OWN : OTHER;
    this.imgSelect.visible = hasMyTeam;
    this.listFlag.array = [
      ...(enemyNum > 0 ? [{ text: `${Language.c125} ${enemyNum}`, colour: '#ff4949' }] : []),
      ...(hasMyTeam ? [{ text: Language.p129, colour: '#d39939' }] : []),
    ];
    showStallStars(this.imgSpace, stall);
    this.imgIncome.visible = stall.income.length > 0;
    this.lblIncome.text = `${stall.incomeText}/${Language.p150}`;
    this.imgIcon.skin = stall.incomeIcon;
    this.showStay(TimerUtils.serverTime + stall.remainTime);
  }

  private showStay(end: number): void {
    stopCountdown(this);
    this.boxMyPos.visible = end > TimerUtils.serverTime;
    if (!this.boxMyPos.visible) return;
    countdown(this, end, (left) => {
      this.boxMyPos.visible = left > 0;
      this.lblTime.text = TimerUtils.leftTime(left, 'hh:mm:ss');
    });
  }
}
