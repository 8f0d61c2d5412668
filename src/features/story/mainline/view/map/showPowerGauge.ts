import { tween } from '#engine/Tween';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import type { MainlineMapViewUI } from '#ui/mainline/MainlineMapView';
import type { StoryStep } from '../../MainlineRefs';
import { powerGaugeFill, priceBand } from '../../MainlineRules';
import type { OpenTradeLineItem } from '../item/OpenTradeLineItem';

/** Horizontal position of the power marker for each of the five price ranges, the most expensive range first. */
const boxPowerPos = [579, 470, 360, 249, 139] as const;
const BANDS = ['j18', 'j19', 'j20', 'j21', 'j22'] as const;
const MOVE_MS = 500;

/** Shows the line-up's power and the next step's price, and marks which of the five price ranges applies. */
export function showPowerGauge(ui: MainlineMapViewUI, { powerRequire }: StoryStep, power: number, price: number): void {
  const band = priceBand(power, powerRequire);
  ui.lbPower.text = MathUtil.brief(power);
  ui.lbPrice.text = MathUtil.brief(price);
  ui.imgPower.visible = true;
  tween(ui.barStrength, { value: powerGaugeFill(power, powerRequire) }, MOVE_MS, { replace: true });
  tween(ui.barPower, { value: (BANDS.length - band) / BANDS.length }, MOVE_MS, { replace: true });
  tween(ui.imgPower, { x: boxPowerPos[band] ?? boxPowerPos[4] }, MOVE_MS, { replace: true });
  // List the cheapest price range first, because it is on the left, where the bar begins.
  const names = [...BANDS].reverse();
  ui.listBand.renderHandler = (cell: OpenTradeLineItem, index: number) => {
    const own = BANDS.length - 1 - index;
    cell.setData(Language.Lang[names[index]!], own === band, own >= band, own > 0);
  };
  ui.listBand.array = names;
}
