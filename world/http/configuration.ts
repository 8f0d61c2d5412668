import { SUPPORT_PAGE_PATH } from './kefu';
import type { ServiceRequest } from './serveRequest';

const PACKAGE = 'innerdev01';

const STORIES = [
  '春风十里，先到梅街的人，总能占到最好的铺面。',
  '掌柜的算盘响一声，梅街的灯就亮一盏。',
  '会做生意的人，先把自己打扮得体。',
  '听说裁缝铺的老板娘，又收了一位学徒。',
  '人多的地方生意好，伙计多的铺子来钱快。',
];

/** Offers to players, and texts of the loading bar. */
export const channelSettings = {
  // '1' lets new players join. Otherwise, the client and this server refuse new accounts and roles.
  openRegister: '1',
  isOpenAD: '1',
  // VIP experience from payments that a player needs to see the VIP customer service.
  vipCustomerRecharge: '60',
  // Number of a chat group to which the login notice invites. Empty: no invitation.
  serviceQQGroup: '',
  loading_story: JSON.stringify(STORIES),
  logoDict: '{}',
  isbnDict: '{}',
};

/** Whether new players may join. Compares as the client does, which also accepts the number 1. */
export const isRegistrationOpen = (): boolean => String(channelSettings.openRegister) === '1';

/** Text that players see if they can't pay. */
export const PAYMENTS_CLOSED = '这里暂未开放充值';

/** Whether players can pay. This server only simulates payments, and refuses them on public servers. */
export const isRechargeOpen = (isForwarded: boolean): boolean => !isForwarded;

/** Configuration that the client requests first, such as the addresses of all services and version numbers. */
export function clientConfiguration({ origin: { origin }, isForwarded }: ServiceRequest) {
  return {
    resourcesUpdateConfigV3: {
      gameConfig: {
        bridgeUrl: `${origin}/bridge`,
        registerUrl: '/user/register.do',
        loginUrl: '/user/login.do',
        iapProduceIdsUrl: '/recharge/products.do',
        newHouTaiServiceUrl: `${origin}/service`,
        partitionUrl: '/partition/%s',
        partitionKey: 'dev',
        noticeUrl: `${origin}/notice/list.do`,
        checkUserLoginUrl: `${origin}/login/check.do`,
        payCheckCallUrl: `${origin}/pay/sandbox.do`,
        sandboxEnable: '1',
        audit: false,
        gameAuditServerIds: '',
        userType: 1,
        productCode: 'qv',
        smallChannelSimpleName: PACKAGE,
        channelPackCode: PACKAGE,
        channelName: PACKAGE,
        isOpenRecharge: isRechargeOpen(isForwarded),
        payReason: PAYMENTS_CLOSED,
        isFlumeOpen: 1,
        channelJsonConfigs: { kefuUrl: origin + SUPPORT_PAGE_PATH, ...channelSettings },
      },
      resourcesUpdateConfig: {
        verName: '4.17.2',
        verCode: '69107',
        fullPackageUrl: '',
        lowestAppUpdate: { verName: '4.17.2', verCode: '0' },
      },
    },
  };
}
