import { EGuideTips, Mask_Alpha_0d5, Mask_Alpha_0d05 } from '../enums';
import type { GuideVO } from '../GuideVO';

export interface GuideStyle {
  readonly hand: boolean;
  /** Opacity of the dark layer around the control. */
  readonly dark: number;
  readonly frame: boolean;
  /**
   * Effect of a tap beside the control: offers to skip the group, highlights the control, or counts as a tap on it.
   * Without a value, such taps reach the views below.
   */
  readonly beside?: 'skip' | 'focus' | 'count';
}

const GuideDefaultStyleScript = (step: GuideVO): GuideStyle => ({
  hand: step.needHand,
  dark: step.needFocus ? Mask_Alpha_0d05 : step.needMask ? Mask_Alpha_0d5 : 0,
  frame: false,
  ...(step.needSkip ? { beside: 'skip' } : step.needFocus ? { beside: 'focus' } : {}),
});

const GuideArrowStyleScript = ({ needMask }: GuideVO): GuideStyle => ({
  hand: false,
  dark: needMask ? Mask_Alpha_0d5 : 0,
  frame: needMask,
  beside: 'count',
});

const GuideFingerStyleScript = (step: GuideVO): GuideStyle => ({ ...GuideArrowStyleScript(step), hand: true });

const styles: Partial<Record<EGuideTips, (step: GuideVO) => GuideStyle>> = {
  [EGuideTips.Arrow]: GuideArrowStyleScript,
  [EGuideTips.Finger]: GuideFingerStyleScript,
};

export const guideStyleOf = (step: GuideVO): GuideStyle => (styles[step.getTipType()] ?? GuideDefaultStyleScript)(step);
