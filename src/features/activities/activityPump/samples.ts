import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Advert } from './adverts';

const advert = (name: string, imgHtml: string, line: number): Advert => ({
  name,
  imgHtml,
  line,
  img: '',
  time: '',
  show: 1,
  sort: 1,
  funcOpen: line,
});

export const sampleViewArguments = {
  ActivityPumpDialog: () => [
    advert('招贤纳士', 'bg/offer/noble-107-partners.png', eOpenRefId.talentRecruit),
    advert('衣裳特卖', 'bg/offer/spring-111-clothes.png', eOpenRefId.DressSale),
  ],
};
