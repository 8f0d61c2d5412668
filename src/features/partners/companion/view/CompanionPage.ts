import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { getOrderColor } from '#framework/enums/colours';
import { MathUtil } from '#framework/util/MathUtil';
import { BaseMediator } from '#framework/view/BaseMediator';
import type { CommonStarItem } from '#kit/item/CommonStarItem';
import { CommonLabelEffectScript } from '#kit/script/CommonLabelEffectScript';
import { neighbours } from '#kit/view/neighbours';

/** What a `growth` frame has for a vehicle or a pet; `boxPicture` stands in its portrait. */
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

/** How it is shown whatever else the page is about. */
export interface Portrait {
  readonly kind: number;
  readonly name: string;
  readonly order: number;
  readonly stars: number;
  readonly power: number;
}

/**
 * A page about one vehicle or pet: its picture, name, stars and power. Arrows and swipes lead round and round through
 * `others`; `turned` runs when another one is shown, and `refresh` after everything that may have changed it.
 */
export abstract class CompanionPage<C, A> extends BaseMediator<PageUI, A> {
  protected one!: C;
  private drawn = 0;
  private pages!: ReturnType<typeof neighbours<C>>;

  protected abstract get others(): readonly C[];
  protected abstract portraitOf(one: C): Portrait;
  /** Puts the picture of its kind into the box. */
  protected abstract draw(kind: number, box: Node): void;
  protected turned(): void {}

  protected override onInitUI(): void {
    const { ui } = this;
    ui.lbPower.addScript(CommonLabelEffectScript);
    this.pages = neighbours(
      ui,
      () => this.others,
      (one) => this.show(one),
      { isRound: true, swipe: ui.boxSubject },
    );
  }

  /** Where the page begins, and whenever another page chose for it. */
  protected open(one: C): void {
    const { others } = this;
    if (others.includes(one)) this.pages.go(one);
    else {
      // It may have left them for a partner just now.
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
    // Drawn anew, what moves would begin again with every step.
    if (kind === this.drawn) return;
    this.drawn = kind;
    this.draw(kind, ui.boxPicture);
  }
}
