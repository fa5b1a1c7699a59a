import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { engine } from '#engine/Engine';
import { device, OS } from '#engine/host/Device';
import { copyNode } from '#engine/prefab/copyNode';
import { Node } from '#engine/scene/Node';
import { EditBox, EditBoxEvent, InputKind } from '#engine/text/edit/EditBox';
import { cutText } from '#engine/text/edit/HtmlField';
import type { FieldEvents, FieldOptions } from '#engine/text/edit/TextField';
import { Label } from '#engine/text/Label';

let node: Node;
let box: EditBox;
let field: { text: string; maxLength: number; place(): void; close(): void };
let options: FieldOptions;
let player: FieldEvents;
const openField = EditBox.openField;

beforeEach(() => {
  EditBox.openField = (given, events) => {
    options = given;
    player = events;
    field = { text: given.text, maxLength: given.maxLength, place: () => {}, close: vi.fn() };
    return field;
  };
  node = new Node();
  node.setSize(300, 60);
  node.setPosition(200, 200);
  box = node.addComponent(EditBox, { placeholder: '请输入', maxLength: 7 });
  engine.root.addChild(node);
});
afterEach(() => {
  engine.root.destroyAllChildren();
  EditBox.openField = openField;
});

const tap = (x: number, y: number) => {
  engine.touches.begin(1, { x, y });
  engine.touches.end(1, { x, y });
};
const shown = (of = node) => of.getComponentsInChildren(Label).filter((label) => label.node.active).map((label) => label.string); // biome-ignore format: one chain

describe('an edit box', () => {
  describe('on a page', () => {
    let element: EventTarget & { value: string };
    const page = {
      activeElement: undefined as unknown,
      createElement: () => element,
      getElementById: () => element,
      body: { appendChild() {} },
    };

    beforeEach(() => {
      const blur = () => element.dispatchEvent(new Event('blur'));
      element = Object.assign(new EventTarget(), { value: '', style: { setProperty() {} }, blur });
      for (const name of ['focus', 'remove', 'setAttribute', 'setSelectionRange'])
        Object.assign(element, { [name]() {} });
      vi.stubGlobal('document', page);
      vi.stubGlobal('window', { scrollTo() {} });
      vi.stubGlobal('HTMLTextAreaElement', class {});
      EditBox.openField = openField;
      box.beginEditing();
    });
    afterEach(() => {
      box.endEditing();
      vi.unstubAllGlobals();
      Object.assign(device, { isMobile: false, os: OS.Unknown });
    });

    const press = (key: string, keyCode: number) =>
      element.dispatchEvent(Object.assign(new Event('keydown'), { key, keyCode }));

    it('keeps the word that a phone is still composing when its field closes', () => {
      element.dispatchEvent(new Event('compositionstart'));
      element.value = 'hello';
      box.endEditing();
      expect(box.string).toBe('hello');
    });

    it('stays open when Enter only confirms a word, also in Safari, which ends the word first', () => {
      element.dispatchEvent(new Event('compositionstart'));
      press('Enter', 13);
      element.dispatchEvent(new Event('compositionend'));
      press('Enter', 229);
      expect(box.isEditing).toBe(true);
      press('Enter', 13);
      expect(box.isEditing).toBe(false);
    });

    it('closes with Enter on Android, though its keyboards still compose the last word, and keeps that word', () => {
      Object.assign(device, { os: OS.Android });
      element.dispatchEvent(new Event('compositionstart'));
      element.value = 'hello';
      press('Enter', 13);
      expect([box.isEditing, box.string]).toEqual([false, 'hello']);
    });

    it.each([
      [true, false, true],
      [true, true, false],
      [false, false, false],
    ])('left for another window: %s, on a phone: %s, stays open: %s', (isAway, isMobile, staysOpen) => {
      Object.assign(device, { isMobile });
      page.activeElement = isAway ? element : undefined;
      element.dispatchEvent(new Event('blur'));
      expect(box.isEditing).toBe(staysOpen);
    });
  });

  it('opens a field with a tap, follows what is typed, and ends with a touch elsewhere', () => {
    const log: string[] = [];
    for (const event of Object.values(EditBoxEvent)) node.on(event, () => log.push(`${event} ${box.string}`));
    tap(210, 210);
    expect([options.maxLength, options.isMultiline, shown()]).toEqual([7, false, []]);
    player.changed('名');
    player.changed('名字');
    player.returned();
    tap(210, 210);
    expect(box.isEditing).toBe(true);
    tap(600, 900);
    expect(field.close).toHaveBeenCalledOnce();
    player.left();
    expect(log).toEqual([
      'editing-did-begin ',
      'text-changed 名',
      'text-changed 名字',
      'editing-return 名字',
      'editing-did-end 名字',
    ]);
    expect(shown()).toEqual(['名字']);
  });

  it.each([
    [68, false],
    [92, true],
  ])('with a height of %i takes several lines: %s', (height, isMultiline) => {
    node.height = height;
    tap(210, 210);
    expect(options.isMultiline).toBe(isMultiline);
  });

  it('stays open until a finger elsewhere is lifted, as the page moves when the keyboard closes', () => {
    tap(210, 210);
    engine.touches.begin(1, { x: 600, y: 900 });
    expect(box.isEditing).toBe(true);
    engine.touches.end(1, { x: 600, y: 900 });
    expect(box.isEditing).toBe(false);
  });

  it('accepts a text from code without an event, also while it is edited', () => {
    const changed = vi.fn();
    node.on(EditBoxEvent.Changed, changed);
    expect(shown()).toEqual(['请输入']);
    tap(210, 210);
    box.string = '/001';
    box.maxLength = 20;
    expect([field.text, field.maxLength]).toEqual(['/001', 20]);
    expect(changed).not.toHaveBeenCalled();
  });

  it('closes its field when its screen closes', () => {
    tap(210, 210);
    node.active = false;
    expect([box.isEditing, vi.mocked(field.close).mock.calls.length]).toEqual([false, 1]);
  });

  it('hides a password, also in a copy', () => {
    box.kind = InputKind.Password;
    box.string = 'abc';
    const copy = engine.root.addChild(copyNode(node));
    expect([shown(), shown(copy), copy.getComponent(EditBox)?.string]).toEqual([['●●●'], ['●●●'], 'abc']);
  });

  it('never cuts a character in two', () => {
    expect([cutText('ab😀', 3), cutText('ab😀', 4), cutText('abc', 2)]).toEqual(['ab', 'ab😀', 'ab']);
  });
});
