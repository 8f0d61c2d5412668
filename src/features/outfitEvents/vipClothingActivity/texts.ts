/** An outfit for VIPs. */
export const vipClothing = {
  exchangeSuit: '换整套',
  vipPrice: '贵宾{0}级 ',
};
