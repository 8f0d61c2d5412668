import type { Button } from '#engine/ui/Button';
import { Language } from '#framework/Language';

/** The button that uses something. With none of it, it leads to where to get some. */
export function showUse(button: Button, owned: number, label: string): void {
  button.label = owned > 0 ? label : Language.BtnText.Obtain;
  button.skin = `ui/kit/${owned > 0 ? 'buttonGold' : 'buttonGreen'}.png`;
}
