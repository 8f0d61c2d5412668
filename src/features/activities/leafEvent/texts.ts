/** Texts for the shop owner's random events: decisions, errands and presents. */
export const leafEventTexts = {
  eventChoice: '掌柜的，有件事想请你拿个主意！',
  eventErrand: '有趟差事，得请你派一位得力的伙伴。',
  eventThanks: '可算等到你了！我是专程来道谢的。',
  eventNone: '眼下清闲得很。喝口茶，过会儿准有人来。',
  p281: '需要 ',
  p282: ' 的伙伴',
  p283: '性伙伴',
  p284: '越高，越容易办成',
  l27: '先选一位伙伴吧',
};
