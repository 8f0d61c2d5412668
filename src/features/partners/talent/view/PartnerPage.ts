import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { eImgTalentBg } from '#framework/enums/talents';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { PathUtil } from '#framework/util/PathUtil';
import { BaseMediator } from '#framework/view/BaseMediator';
import type { CommonStarItem } from '#kit/item/CommonStarItem';
import { bindPager } from '#kit/view/bindPager';
import type { TalentInfoVO } from '../TalentInfoVO';
import { TalentProxy } from '../TalentProxy';

/** Scene nodes that all pages about a partner have in common: picture, name, stars and arrows. */
interface PartnerUI extends Node {
  readonly imgGround: Image;
  /** Picture of the partner. Missing on the page about star maps, which shows a star map instead. */
  readonly imgSubject?: Image;
  readonly boxSubject: Node;
  readonly lbName: Label;
  readonly stars: CommonStarItem;
  readonly btnLeft: Node;
  readonly btnRight: Node;
}

/** Base class of pages about one of the player's partners. Arrows and swipes lead to other partners. */
export abstract class PartnerPage<A = readonly [talent: number, opener?: string]> extends BaseMediator<PartnerUI, A> {
  protected id = 0;
  private order: readonly number[] = [];
  private pages!: ReturnType<typeof bindPager<number>>;

  protected get talent(): TalentInfoVO {
    return TalentProxy.re.getTalentInfoVO(this.id)!;
  }

  /** Whether this partner fits the page. Arrows and swipes skip all other partners. */
  protected fits(_talent: TalentInfoVO): boolean {
    return true;
  }
  /** Called when the page has turned to a partner: when it opens, and after an arrow or swipe. */
  protected turned(): void {}

  protected override onInitUI(): void {
    const { ui } = this;
    this.pages = bindPager(
      ui,
      () => this.others,
      (id) => this.show(id),
      { isRound: true, swipe: ui.boxSubject },
    );
  }

  protected override updateUI(): void {
    this.open((this.args as readonly [number])[0]);
  }

  protected open(id: number): void {
    this.id = id;
    if (this.talent) this.pages.go(id);
    else this.destroy();
  }

  private show(id: number): void {
    const isOther = id !== this.id;
    this.id = id;
    this.turned();
    this.refresh();
    if (!isOther) return;
    AppFacade.it.tell(NotifyName.TALENT_SWITCH);
    void AutoAssetMgr.it.clearExchanged();
  }

  /** Redraws the page. Called whenever the partner may have changed. */
  protected refresh(): void {
    const { ui, talent } = this;
    ui.lbName.text = talent.ref.name;
    ui.stars.setData(talent.star);
    if (!ui.imgSubject) return;
    ui.imgSubject.skin = PathUtil.getPaintingLargeBg(talent.ref);
    ui.imgGround.skin = PathUtil.getPageBg(eImgTalentBg[talent.order] ?? eImgTalentBg[1]!);
  }

  /**
   * Ids of the partners to page through, the strongest first. The order stays the same while the page is open.
   * Otherwise, an upgrade could change a partner's position, and the player would see some partners twice.
   */
  private get others(): readonly number[] {
    const { id, order } = this;
    if (!order.includes(id)) {
      const all = TalentProxy.re.getTypeTalentInfoVOs(this.talent.onBattle);
      this.order = all.filter((one) => one.talentRefId === id || this.fits(one)).map(({ talentRefId }) => talentRefId);
    }
    return this.order;
  }
}
