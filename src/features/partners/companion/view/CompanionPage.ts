import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { getOrderColor } from '#framework/enums/colours';
import { MathUtil } from '#framework/util/MathUtil';
import { BaseMediator } from '#framework/view/BaseMediator';
import type { CommonStarItem } from '#kit/item/CommonStarItem';
import { CommonLabelEffectScript } from '#kit/script/CommonLabelEffectScript';
import { bindPager } from '#kit/view/bindPager';

/** UI nodes that pages about vehicles and pets use. They belong to the `growth` frame, a layout for upgrade views. */
interface PageUI extends Node {
  readonly imgGround: Image;
  readonly boxSubject: Node;
  readonly boxPicture: Node;
  readonly lbName: Label;
  readonly stars: CommonStarItem;
  readonly lbPower: Label;
  readonly btnLeft: Node;
  readonly btnRight: Node;
}

/** Properties that every page about a vehicle or pet shows. */
export interface CompanionProfile {
  readonly kind: number;
  readonly name: string;
  readonly order: number;
  readonly stars: number;
  readonly power: number;
}

/** Base class of pages about one vehicle or pet. Arrows and swipes lead to the other vehicles or pets (`others`). */
export abstract class CompanionPage<C, A> extends BaseMediator<PageUI, A> {
  protected one!: C;
  private drawnKind = 0;
  private pages!: ReturnType<typeof bindPager<C>>;

  protected abstract get others(): readonly C[];
  protected abstract portraitOf(one: C): CompanionProfile;
  /** Draws the vehicle or pet with item id `kind` into the box. */
  protected abstract draw(kind: number, box: Node): void;
  protected turned(): void {}

  protected override onInitUI(): void {
    const { ui } = this;
    ui.lbPower.addScript(CommonLabelEffectScript);
    this.pages = bindPager(
      ui,
      () => this.others,
      (one) => this.show(one),
      { isRound: true, swipe: ui.boxSubject },
    );
  }

  /** Shows a vehicle or pet when the page opens, or after the player chose another one for the partner. */
  protected open(one: C): void {
    const { others } = this;
    if (others.includes(one)) this.pages.go(one);
    else {
      // `one` may be missing in `others`, for example if the player has just assigned it to a partner.
      this.ui.btnLeft.visible = this.ui.btnRight.visible = others.length > 1;
      this.show(one);
    }
  }

  private show(one: C): void {
    this.one = one;
    this.ui.lbPower.getScript(CommonLabelEffectScript).forget();
    this.turned();
    this.refresh();
  }

  protected refresh(): void {
    const { ui } = this;
    const { kind, name, order, stars, power } = this.portraitOf(this.one);
    ui.lbName.text = name;
    ui.lbName.strokeColor = getOrderColor(order);
    ui.stars.setData(stars);
    ui.lbPower.text = MathUtil.brief(power);
    ui.lbPower.getScript(CommonLabelEffectScript).updateNumber(power);
    // Don't draw the same picture again: its animation would restart.
    if (kind === this.drawnKind) return;
    this.drawnKind = kind;
    this.draw(kind, ui.boxPicture);
  }
}
