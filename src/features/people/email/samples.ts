import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdEmailVO } from '#protocol/net';
import { EmailData } from './EmailData';

export const sampleViewArguments = {
  EmailDetailView: () =>
    new EmailData(
      new CmdEmailVO({
        emailId: 1,
        emailRefId: 1,
        title: '梅街开市贺礼',
        content: '恭喜你的第一间铺子开张！街坊们凑了份贺礼，望你生意兴隆，日日见喜。',
        attachment: '1_100002_50,1_200301_1,1_200306_5',
        sendTime: TimerUtils.serverTime,
        expireTime: TimerUtils.serverTime + 7 * TimerUtils.oneDayMilliseconds,
      }),
    ),
};
