import { ServerGroupItemUI } from '#ui/platform/login/ServerGroupItem';

/** A group of servers, by its name. */
export class ServerGroupItem extends ServerGroupItemUI {
  set dataSource(name: string) {
    this.btnGroup.label = name;
  }

  set selected(value: boolean) {
    this.btnGroup.selected = value;
  }
}
