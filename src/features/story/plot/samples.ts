import { eBackgroundMusic } from '#framework/enums/views';
import type { PlotArgs } from './PlotArgs';
import { PlotUtil } from './PlotUtil';

/** Arguments that open a story scene at the dialogue line with this id. */
const from = (dialogueId: number): PlotArgs => ({
  groupId: Math.floor(dialogueId / 100),
  dialogueId,
  upperMusicById: eBackgroundMusic.Building,
  handler: null,
  stageRefId: 0,
  backSee: false,
  skipReward: false,
  notifyName: '',
  isAutoSkip: false,
  selectOptionCallback: null,
});

export const sampleViewArguments = {
  NewPlotDialog: () => from(102),
  'NewPlotDialog:night': () => from(106203),
  'NewPlotDialog:heroine': () => from(106205),
  'NewPlotDialog:choice': () => from(106105),
  'NewPlotDialog:shout': () => from(201103),
  'NewPlotDialog:told': () => from(303201),
  'NewPlotDialog:key': () => from(105),
  'NewPlotDialog:soulmate': () => from(306209),
  PlotReviewDialog: () => [PlotUtil.getGroudIdDialogueRef(1), () => {}] as const,
};
