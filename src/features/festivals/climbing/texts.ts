/** The tower that is climbed floor by floor. */
export const climbing = {
  isPassAllStage: '你已经站在塔顶啦，整条梅街都在脚下',
};
