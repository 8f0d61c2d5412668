import { ServerGroupItemUI } from '#ui/platform/login/ServerGroupItem';

/** Tab of the server list with the name of a server group. */
export class ServerGroupItem extends ServerGroupItemUI {
  set dataSource(name: string) {
    this.btnGroup.label = name;
  }

  set selected(value: boolean) {
    this.btnGroup.selected = value;
  }
}
