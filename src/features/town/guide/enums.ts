/** Events that can trigger a guide step. The guide only supports those in `supportedGuideTriggers`. */
export enum EGuideTrigger {
  MainTask = 1,
  FnUseTime = 2,
  Custom = 3,
  NewFnOpen = 4,
  EnterGame = 5,
  FightLose = 6,
  Obtain = 7,
  MainTaskEvent = 8,
  StroyWin = 9,
  GameInit = 10,
  CompleteGuideId = 11,
  FirstGotoGuide = 12,
}

/** Trigger types that the guide supports. Steps with another trigger type are skipped. */
export const supportedGuideTriggers = [
  EGuideTrigger.MainTask,
  EGuideTrigger.Custom,
  EGuideTrigger.NewFnOpen,
  EGuideTrigger.StroyWin,
  EGuideTrigger.GameInit,
  EGuideTrigger.CompleteGuideId,
  EGuideTrigger.FirstGotoGuide,
] as const;

/** Names of the actions that guide steps can have in the design tables. */
export const guideActionNames = [
  'GuideExeAnimationBO',
  'GuideExePlotBO',
  'GuideExeOpenUIByNameBO',
  'GuideExeOpenUIByFnIdBO',
  'GuideExeOpenUIByFnIdAndFinishGuideBO',
  'GuideExeGuideBuildBO',
  'GuideRecruitStaffBO',
  'GuideExeCloseUIByNameBO',
  'GuideExeCloseAnimationBO',
] as const;

export enum EGuideTips {
  None = 0,
  Normal = 1,
  Arrow = 2,
  Dialog = 3,
  Talk = 4,
  Finger = 5,
}

/** Position of a guide step's text: beside the control, or fixed on the screen. */
export enum EGuideTipLayout {
  None = 0,
  Top = 1,
  Right = 2,
  Bottom = 3,
  Left = 4,
  ScreenTop = 5,
  ScreenCenter = 6,
  ScreenBottom = 7,
  ScreenTopCenter = 8,
  ScreenBottomCenter = 9,
}

export enum EGuideSkip {
  MaskAndNoSkip = 0,
  MaskAndSkip = 1,
  NoMaskAndNoSkip = 2,
  NoMaskAndSkip = 3,
}

/** Name of the property in which a control stores its guide id. */
export const GuideTagUid = 'guideuid';

/** Opacity of the dark layer around a control: usual and hardly visible. The names don't match the values. */
export const Mask_Alpha_0d5 = 0.6;
export const Mask_Alpha_0d05 = 0.01;
