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
import { neighbours } from '#kit/view/neighbours';
import type { TalentInfoVO } from '../TalentInfoVO';
import { TalentProxy } from '../TalentProxy';

/** What a `growth` frame has for her. */
interface PartnerUI extends Node {
  readonly imgGround: Image;
  /** Left out where the page shows something else of hers. */
  readonly imgSubject?: Image;
  readonly boxSubject: Node;
  readonly lbName: Label;
  readonly stars: CommonStarItem;
  readonly btnLeft: Node;
  readonly btnRight: Node;
}

/**
 * A page about one of the player's partners, with her picture, name and stars. Arrows and swipes lead round and round
 * through the others of the same line-up.
 */
export abstract class PartnerPage<A = readonly [talent: number, opener?: string]> extends BaseMediator<PartnerUI, A> {
  protected id = 0;
  private order: readonly number[] = [];
  private pages!: ReturnType<typeof neighbours<number>>;

  protected get talent(): TalentInfoVO {
    return TalentProxy.re.getTalentInfoVO(this.id)!;
  }

  /** Those who don't are passed over. */
  protected fits(_talent: TalentInfoVO): boolean {
    return true;
  }
  /** Somebody else is shown from now on. */
  protected turned(): void {}

  protected override onInitUI(): void {
    const { ui } = this;
    this.pages = neighbours(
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

  /** After whatever may have changed her. */
  protected refresh(): void {
    const { ui, talent } = this;
    ui.lbName.text = talent.ref.name;
    ui.stars.setData(talent.star);
    if (!ui.imgSubject) return;
    ui.imgSubject.skin = PathUtil.getPaintingLargeBg(talent.ref);
    ui.imgGround.skin = PathUtil.getPageBg(eImgTalentBg[talent.order] ?? eImgTalentBg[1]!);
  }

  /** The strongest stands first. Who is raised meanwhile keeps her place, or the player would meet somebody twice. */
  private get others(): readonly number[] {
    const { id, order } = this;
    if (!order.includes(id)) {
      const all = TalentProxy.re.getTypeTalentInfoVOs(this.talent.onBattle);
      this.order = all.filter((one) => one.talentRefId === id || this.fits(one)).map(({ talentRefId }) => talentRefId);
    }
    return this.order;
  }
}
