import { ItemVO } from '#data/item/ItemVO';
import { Day } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { TimerUtils } from '#framework/util/TimerUtils';

function gift(cdkey?: string): ItemVO {
  const expiration = `${TimerUtils.serverTime + 7 * Day}`;
  return Object.assign(new ItemVO(eCURRENCY_INITIAL_TYPE.CDK_ITEM, 1), {
    cdkInfo: { uuid: 'sample', expiration, cdkey },
  });
}

export const sampleViewArguments = {
  CdkDialog: () => gift(),
  'CdkDialog:opened': () => gift('PLUMSTREET'),
};
