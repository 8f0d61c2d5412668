import { expect, it, vi } from 'vitest';
import { loader } from '#engine/load/Loader';
import { nodeClasses } from '#engine/scene/classes';
import { Http } from '#framework/net/Http';
import { NetRefusal } from '#framework/net/NetRefusal';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { controls } from '#ui/controls';
import { talk } from '../talk';
import { AccountDialog } from './AccountDialog';

nodeClasses.add(controls);
vi.spyOn(loader, 'loadTexture').mockImplementation(() => {});

it('covers the screen while the login request is pending', async () => {
  let end: (reason: NetRefusal) => void = () => {};
  vi.spyOn(Http, 'post').mockReturnValue(new Promise((_, reject) => (end = reject)));
  vi.spyOn(talk, 'tip').mockReturnValue();
  const cover = vi.spyOn(ViewMgr.it, 'showLoading').mockReturnValue();
  LayerMgr.it.init();
  ViewMgr.it.init();
  await ViewMgr.it.push(AccountDialog, vi.fn());
  const { ui } = ViewMgr.it.getMediator('AccountDialog') as AccountDialog;
  ui.btnLogin.event('click');
  expect(cover.mock.calls).toEqual([[true]]);
  end(new NetRefusal());
  await vi.waitFor(() => expect(ui.btnLogin.disabled).toBe(false));
  expect(cover.mock.calls).toEqual([[true], [false]]);
});
