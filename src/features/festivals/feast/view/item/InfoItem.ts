import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { submit } from '#kit/view/tap';
import type { CmdReceptionNegotiaveVO } from '#protocol/net';
import { InfoItemUI } from '#ui/feast/item/InfoItem';
import { FeastProxy } from '../../FeastProxy';
import { negotiationEnd, negotiationOutcome } from '../../FeastRules';

/** Negotiation with a guest, and where it is shown: after the search, in the player's list or the guild's list. */
export interface NegotiationEntry {
  readonly of: 'found' | 'self' | 'guild';
  readonly vo: CmdReceptionNegotiaveVO;
}

/** Shows a negotiation with a difficult guest: remaining time or result, rewards, and buttons. */
export class InfoItem extends InfoItemUI {
  private talk: NegotiationEntry | undefined;

  constructor() {
    super();
    const { re } = FeastProxy;
    const { btnClose, btnFight, btnReward, btnShare } = this;
    const id = () => this.talk!.vo.id;
    btnFight.clickHandler = () => submit(btnFight, () => re.sendReceptionNegotiaveBattle(id()));
    btnReward.clickHandler = () => submit(btnReward, () => re.sendReceptionNegotiaveGetReward(id()));
    btnClose.clickHandler = () => submit(btnClose, () => re.sendReceptionNegotiaveClose(id()));
    btnShare.clickHandler = () =>
      submit(btnShare, async () => {
        await re.sendReceptionNegotiaveShare(id());
        gameHooks.showTips(Language.w166);
      });
  }

  set dataSource(talk: NegotiationEntry) {
    this.talk = talk;
    this.show(talk);
  }

  private show({ of, vo }: NegotiationEntry): void {
    const row = FeastProxy.re.getNegotiaveRef(vo.refId);
    const outcome = negotiationOutcome(vo, row, TimerUtils.serverTime);
    const isOpen = outcome === 'open';
    const [hp, hpMax] = [longToNumber(vo.hp), longToNumber(vo.hpMax)];
    this.imgPerson.skin = row ? PathUtil.getPaintingHeadBase(row.imgTalentBg) : '';
    this.lbName.text = row?.name ?? '';
    this.bar.value = hp / Math.max(1, hpMax);
    this.lbHp.text = `${Language.p996}${MathUtil.brief(hp)}`;
    this.listJoin.array = ItemUtils.design2itemList(row?.joinReward).slice(0, 1);
    this.listFind.array = ItemUtils.design2itemList(row?.findReward).slice(0, 1);
    this.listLast.array = ItemUtils.design2itemList(row?.lastReward);
    this.imgWon.visible = outcome === 'won';
    this.showDeeds(vo, of, isOpen);
    stopCountdown(this);
    if (isOpen)
      countdown(
        this,
        negotiationEnd(vo, row),
        (left) => this.showTime(left),
        () => this.close(),
      );
    else this.lbNote.text = outcomeText(vo, outcome === 'won');
  }

  private showDeeds(
    { joinCount, lastAttacker, reward, share }: NegotiationEntry['vo'],
    of: NegotiationEntry['of'],
    isOpen: boolean,
  ): void {
    const [price] = ItemUtils.design2itemList(FeastProxy.re.getNegotiaveCostRef(joinCount + 1)?.cost);
    const isOwn = of === 'self';
    const isOwed = isOwn && !isOpen && lastAttacker !== null && !reward;
    this.cost.visible = isOpen;
    this.cost.show(price ?? null);
    this.btnFight.visible = isOpen;
    RPMgr.setIcon(isOpen && !price, this.btnFight);
    this.btnShare.visible = isOwn && isOpen && !share && GlobalData.player.guildId > 0;
    this.lbShared.visible = isOwn && isOpen && share;
    this.btnReward.visible = isOwed;
    RPMgr.setIcon(isOwed, this.btnReward);
    this.btnClose.visible = isOwn && !isOpen && !isOwed;
  }

  private showTime(left: number): void {
    const { of, vo } = this.talk!;
    const finder = of === 'guild' ? `${foundBy(vo)} ` : '';
    this.lbNote.text = `${finder}${TimerUtils.leftTime(left)}`;
  }

  /**
   * Called when the negotiation's time is up. Reloads the guild's list, because the server removes ended negotiations
   * from it.
   */
  private close(): void {
    this.show(this.talk!);
    if (this.talk!.of === 'guild') void FeastProxy.re.sendReceptionNegotiaveList();
  }
}

/**
 * Returns a text about how a negotiation ended. Names the player who negotiated last, even if the guest left without an
 * agreement.
 */
function outcomeText({ lastAttacker }: CmdReceptionNegotiaveVO, isWon: boolean): string {
  if (lastAttacker) return StringUtil.format(isWon ? Language.feastEndedBy : Language.feastLeft, lastAttacker.nickname);
  return isWon ? '' : Language.feastTimedOut;
}

const foundBy = ({ player }: CmdReceptionNegotiaveVO): string =>
  player?.playerId === GlobalData.player.playerId
    ? Language.w133
    : StringUtil.format(Language.feastFoundBy, player?.nickname);
