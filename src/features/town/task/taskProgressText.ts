import { MathUtil } from '#framework/util/MathUtil';
import type { CmdTaskInfoVO } from '#protocol/net';
import type { MainTaskRef } from './TaskRefs';

export const taskProgressText = ({ progress }: CmdTaskInfoVO, { finishCondition }: MainTaskRef): string =>
  `${MathUtil.brief(progress)}/${MathUtil.brief(finishCondition.target)}`;
