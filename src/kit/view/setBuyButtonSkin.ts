import type { ItemVO } from '#data/item/ItemVO';
import type { Button } from '#engine/ui/Button';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';

export const isDiamondPrice = (price: ItemVO | null | undefined): boolean =>
  price?.itemRefId === eCURRENCY_INITIAL_TYPE.DIAMONDS;

/** Sets the colour of a buy button: coral if the price is in diamonds, otherwise the colour of the given skin. */
export function setBuyButtonSkin(button: Button, price: ItemVO | null | undefined, otherwise = 'buttonGold'): void {
  const size = otherwise.replace(/[A-Z].*/, '');
  button.skin = `ui/kit/${isDiamondPrice(price) ? `${size}Coral` : otherwise}.png`;
}
