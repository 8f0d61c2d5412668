import type { Texture } from 'pixi.js';
import type { Size } from '../Node';
import { Label } from './Label';
import { parseInsets, valueForState } from './looks';
import { Skinned } from './Skinned';
import { cutCells } from './states';

/** Button with a picture for each state, stacked vertically in the skin: normal, pressed, and selected or disabled. */
export class Button extends Skinned {
  /** Whether each tap switches `selected` on or off. */
  toggle = false;
  private ownStateNum: number | undefined;
  private ownLabel: Label | null = null;
  private ownLabelSize: number | undefined;
  private ownRole: string | undefined;
  private ownColors: string | undefined;
  private ownStrokeColor: string | undefined;
  private ownPadding: string | undefined;
  private isPressed = false;
  private isSelected = false;

  constructor() {
    super();
    this.mouseEnabled = true;
  }

  get stateNum(): number {
    return this.ownStateNum ?? this.look.stateNum ?? 1;
  }
  set stateNum(value: number) {
    this.ownStateNum = value;
    this.sizeChanged();
  }

  get selected(): boolean {
    return this.isSelected;
  }
  set selected(value: boolean) {
    if (value === this.isSelected) return;
    this.isSelected = value;
    this.repaint();
  }

  override get disabled(): boolean {
    return super.disabled;
  }
  override set disabled(value: boolean) {
    super.disabled = value;
    this.repaint();
  }

  get label(): string {
    return this.ownLabel?.text ?? '';
  }
  set label(value: string | number) {
    if (this.ownLabel || `${value}` !== '') this.labelNode.text = value;
    this.sizeChanged();
  }

  /** The label's node, created at first use. */
  get labelNode(): Label {
    if (!this.ownLabel) {
      this.ownLabel = new Label();
      this.ownLabel.valign = 'middle';
      this.addChildAt(this.ownLabel, 0);
      this.repaint();
    }
    return this.ownLabel;
  }

  /** Name of the label's text style in `textRoles`, or names for normal, pressed and selected: "tab,tab,tabOn". */
  get labelRole(): string {
    return this.ownRole ?? this.look.labelRole ?? '';
  }
  set labelRole(value: string) {
    this.ownRole = value;
    this.repaint();
  }
  /** Text colour of the label, or one per state, separated by commas. */
  get labelColors(): string {
    return this.ownColors ?? this.look.labelColors ?? '';
  }
  set labelColors(value: string) {
    this.ownColors = value;
    this.repaint();
  }
  /** Outline colour of the label, or one per state: "red,red,gray". */
  get labelStrokeColor(): string {
    return this.ownStrokeColor ?? this.look.labelStrokeColor ?? '';
  }
  set labelStrokeColor(value: string) {
    this.ownStrokeColor = value;
    this.repaint();
  }
  get labelSize(): number {
    return this.labelNode.fontSize;
  }
  set labelSize(value: number) {
    this.ownLabelSize = value;
    this.repaint();
  }
  /** Space between the button's edges and the label: "top,right,bottom,left". */
  get labelPadding(): string {
    return this.ownPadding ?? this.look.padding ?? '';
  }
  set labelPadding(value: string) {
    this.ownPadding = value;
    this.repaint();
  }

  override event(type: string, data?: unknown): boolean {
    if (type === 'mousedown') this.press(true);
    else if (type === 'mouseup' || type === 'mouseout' || type === 'mousecancel') this.press(false);
    else if (type === 'click') this.tap();
    return super.event(type, data);
  }

  private press(on: boolean): void {
    if (on === this.isPressed) return;
    this.isPressed = on;
    this.repaint();
  }

  override get givesWay(): boolean {
    return true;
  }

  private tap(): void {
    if (!this.toggle) return;
    this.selected = !this.selected;
    super.event('change');
  }

  protected override get looksGrey(): boolean {
    return this.gray || (this.disabled && !this.look.showsDisabled);
  }

  protected override skinChanged(): void {
    this.applyFilters();
  }

  /** Index of the picture in the skin that is shown: 0 = normal, 1 = pressed, last = selected or disabled. */
  protected get state(): number {
    const last = this.stateNum - 1;
    const { showsDisabled } = this.look;
    if (showsDisabled ? this.disabled : this.isSelected) return last;
    return this.isPressed ? Math.min(1, last) : 0;
  }

  protected override get part(): Texture | null {
    const { texture, stateNum, state } = this;
    return texture && (cutCells(texture, 1, stateNum)[state] ?? texture);
  }

  protected override measure(): Size {
    const size = super.measure();
    const label = this.texture ? null : this.ownLabel;
    return label ? { width: label.contentWidth, height: label.contentHeight } : size;
  }

  protected override childChanged(): void {
    if (!this.texture) this.sizeChanged();
  }

  protected override repaint(): void {
    super.repaint();
    if (this.ownLabel) this.dressLabel(this.ownLabel);
  }

  protected dressLabel(label: Label): void {
    const { state } = this;
    const color = valueForState(this.labelColors, state);
    const strokeColor = valueForState(this.labelStrokeColor, state);
    const role = valueForState(this.labelRole, state) ?? '';
    const fontSize = this.ownLabelSize;
    label.dress(role, { ...(fontSize && { fontSize }), ...(color && { color }), ...(strokeColor && { strokeColor }) });
    this.placeLabel(label);
  }

  protected placeLabel(label: Label): void {
    const [top, right, bottom, left] = parseInsets(this.labelPadding);
    label.align = 'center';
    // Don't shrink the label of a button without a picture: the size of the label determines the size of the button.
    label.shrink = this.texture !== null;
    label.pos(left, top);
    label.size(Math.max(0, this.width - left - right), Math.max(0, this.height - top - bottom));
  }
}
