import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { InvestOutputDetailsUI } from '#ui/invest/InvestOutputDetails';
import { InvestRefMgr } from '../InvestRefMgr';
import { InvestUtils } from '../InvestUtils';
import { goodsOfPoint } from './goods';
import { EOutputEffectTpisType } from './widget/WidgetTeamEffect';

const { type1, type2, type3, type4 } = EOutputEffectTpisType;
const TYPES = [1, 2, 3];
const [GAIN, LOSS] = ['#22a74a', '#fd6969'] as const;

interface Effect {
  readonly what: string;
  readonly value: string;
  readonly colour?: string;
  /** Explanation that opens when the player taps this list item. */
  readonly tips?: EOutputEffectTpisType;
}

/**
 * Converts a fraction to whole percent, rounded down. Rounds to ten-thousandths first, because floating point would
 * turn 0.29 into 28 %.
 */
const percent = (effect: number): number => Math.floor(Math.round(10_000 * effect) / 100);
const signed = (effect: number): string => `${effect >= 0 ? '+' : ''}${percent(effect)}%`;

/** Dialog that explains the output and cost of a town's map points by listing all effects on them. */
export class InvestOutputDetails extends view(InvestOutputDetailsUI)<number> {
  protected override onInitUI(): void {
    const { listPoint, listEffect, effect } = this.ui;
    const points = TYPES.map((type) => InvestRefMgr.it.getPointRefByType(this.args, type)[0]!.refId);
    listPoint.renderHandler = (cell: Node, index: number) => {
      const goods = goodsOfPoint(points[index]!);
      (cell.getChildByName('imgIcon') as Image).skin = goods.getItemIcon();
      (cell.getChildByName('lblNum') as Label).text = `+${InvestUtils.investOutput(points[index]!)}`;
      (cell.getChildByName('lblBaseNum') as Label).text = `${Language.warBase} ${goods.count}`;
    };
    listPoint.array = points;
    const effects = this.effects();
    listEffect.renderHandler = (cell: Node, index: number) => {
      const { what, value, colour, tips } = effects[index]!;
      const lblValue = cell.getChildByName('lblValue') as Label;
      (cell.getChildByName('lblWhat') as Label).text = what;
      lblValue.text = value;
      if (colour) lblValue.color = colour;
      (cell.getChildByName('btnTips') as Image).visible = tips !== undefined;
    };
    listEffect.array = effects;
    listEffect.tapHandler = (row: Effect | null) => {
      if (row?.tips) effect.toggle(row.tips, this.args);
      else effect.visible = false;
    };
  }

  private effects(): readonly Effect[] {
    const cityId = this.args;
    const { cityGuildOutputEff, blessingAddEff, weatherAddEff, cityTeamCostEff, weatherCostEff } = InvestUtils;
    const large = InvestRefMgr.it.getLargestPointRef(cityId);
    const weather = weatherAddEff(cityId);
    const cost = MathUtil.brief(InvestUtils.investCostCoin(large.refId));
    return [
      { what: Language.warMatesHelp, value: signed(cityGuildOutputEff(cityId)), tips: type2 },
      { what: Language.warBlessing, value: `${percent(blessingAddEff(cityId))}%`, tips: type1 },
      { what: Language.warWeatherGain, value: signed(weather), colour: weather >= 0 ? GAIN : LOSS },
      { what: Language.warLargeCost, value: `-${cost}`, tips: type3 },
      { what: Language.warBaseCost, value: `-${MathUtil.brief(large.cost)}` },
      { what: Language.warCrowd, value: signed(cityTeamCostEff(cityId)), tips: type4 },
      { what: Language.warWeatherCost, value: signed(weatherCostEff(cityId)) },
    ];
  }
}
