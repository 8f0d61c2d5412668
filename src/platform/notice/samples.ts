import { Second } from '#framework/constants';
import { eNOTICE_TYPE } from '#framework/enums/notices';
import { TimerUtils } from '#framework/util/TimerUtils';
import { NoticeVO } from './NoticeVO';

const text = '挑一间喜欢的铺子，招几位伙计，把生意做起来吧。您不在的时候，伙计们照样替您赚银票。<br/>';
const page = (title: string, content: string) => ({ title, content: `<b>${title}</b><br/>${content}` });
const pages = [
  page('梅街开张', `<p><img src='bg/banner/3.png' style='width:100%;'/></p>${text}`),
  page('本周新事', text.repeat(3)),
  page('梅花集市', `<a href='bg/poster/4.jpg'><img src='bg/banner/12.png' style='width:100%;'/></a>${text}`),
  page('经营须知', text.repeat(4)),
  page('联系我们', text),
];

const notice = (type: eNOTICE_TYPE, count: number): NoticeVO => {
  const startTime = `${Math.floor(TimerUtils.serverTime / Second)}`;
  const content = JSON.stringify({ list: pages.slice(0, count) });
  return new NoticeVO({ id: 1, type, startTime, endTime: startTime, content });
};

export const sampleViewArguments = {
  NoticeLoginView: () => notice(eNOTICE_TYPE.LOGIN, 3),
  'NoticeLoginView:many': () => notice(eNOTICE_TYPE.LOGIN, 5),
  NoticeActivityNoticeDialog: () => notice(eNOTICE_TYPE.GAME, 1),
  NoticePictureDialog: () => 'bg/poster/4.jpg',
};
