import { beforeEach, describe, expect, it, vi } from 'vitest';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { LayoutType } from '#engine/layout/Layout';
import { buildNode, link, type NodeSpec, use } from '#engine/prefab/build';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { ScrollView } from '#engine/ui/ScrollView';
import { BaseComponent } from '#extension/components/BaseComponent';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListEvent } from '#framework/view/list/Cell';
import { CellFactory } from '#framework/view/list/CellFactory';
import { ItemList } from '#framework/view/list/ItemList';
import { ListView } from '#framework/view/list/ListView';
import { List } from '#runtime/List';

const scene = new Node('scene');
scene.becomeRoot();

class TextCell extends BaseComponent {
  index = -1;
  isSelect = false;
  set data(value: string) {
    this.node.name = `${this.index}${value}${this.isSelect ? '*' : ''}`;
  }
}

function make(settings: Partial<ListView> = {}): ListView {
  const empty: NodeSpec = { name: 'empty' };
  const content: NodeSpec = { size: [100, 300], layout: { type: LayoutType.Vertical } };
  const cell: NodeSpec = { size: [100, 50], parts: [use(TextCell)] };
  const parts = [
    use(ListView, {
      cells: new CellFactory(cell),
      content: link(content),
      emptyNode: link(empty),
      ...settings,
    }),
  ];
  const node = scene.addChild(buildNode({ size: [100, 300], parts, children: [content, empty] }));
  return node.getComponent(ListView) as ListView;
}

const shown = (list: ListView) => (list.content as Node).children.filter((c) => c.active).map((c) => c.name);

beforeEach(() => scene.destroyAllChildren());

describe('a short list', () => {
  it('has a cell for each record, of arrays and lists', () => {
    const list = make();
    list.dataProvider = List.of('a', 'b', 'c');
    runFrame(0);
    expect([shown(list), list.getItemByIndex(2)?.y]).toEqual([['0a', '1b', '2c'], 25]);
    list.replaceAll(['x']);
    expect([shown(list), list.getItemByIndex(1), list.emptyNode?.active]).toEqual([['0x'], undefined, false]);
    list.updateItem(0, 'y');
    expect([shown(list), list.dataProvider]).toEqual([['0y'], ['y']]);
    list.dataProvider = undefined;
    expect([shown(list), list.emptyNode?.active]).toEqual([[], true]);
  });

  it('knows the selected rows, in their order', () => {
    const list = make();
    list.dataProvider = ['a', 'b', 'c'];
    list.setItemSelect(2, true);
    list.setItemSelect(0, true);
    list.setItemSelect(0, false);
    list.setItemSelect(1, true);
    expect(list.getSelectedData()).toEqual(['b', 'c']);
    list.replaceAll(['a', 'b']);
    expect([list.getSelectedData(), shown(list)]).toEqual([['b'], ['0a', '1b*']]);
  });

  it('may create its cells over several frames', () => {
    const list = make({ maxCountPerProcess: 2 });
    list.dataProvider = [...'abcde'];
    const counts = [0, 1, 2].map(() => {
      const count = shown(list).length;
      runFrame(0.02);
      return count;
    });
    expect(counts).toEqual([2, 4, 5]);
    list.dataProvider = [...'abcde'];
    list.dataProvider = ['x'];
    runFrame(0.02);
    expect(shown(list)).toEqual(['0x']);
  });

  it('updates cells that got their data while it was hidden once they have loaded', () => {
    const log: string[] = [];
    class LateCell extends BaseItemRender<string> {
      override onLoad(): void {
        log.push('loaded');
      }
      override dataChanged(): void {
        log.push(this.data);
      }
    }
    const list = make();
    list.setItemComponent(LateCell);
    list.node.active = false;
    list.dataProvider = ['a'];
    runFrame(0);
    expect(log).toEqual([]);
    list.node.active = true;
    runFrame(0);
    runFrame(0);
    expect(log).toEqual(['loaded', 'a']);
  });

  it('reports a tap with the index, the record and the node', () => {
    const list = make();
    const tapped = vi.fn();
    list.addListener(ListEvent.ListItemTouched, tapped);
    list.dataProvider = ['a', 'b'];
    runFrame(0);
    const touches = new TouchDispatcher(() => scene);
    touches.begin(1, { x: 0, y: 75 });
    touches.end(1, { x: 0, y: 75 });
    expect(tapped).toHaveBeenCalledWith(list, [1, 'b', list.getItemByIndex(1)]);
  });

  it('can be created by code on a scroll view', () => {
    const view = scene.addChild(new Node()).addComponent(ScrollView);
    const content = view.node.addChild(new Node());
    const template = content.addChild(new Node('template'));
    const list = new ItemList(view, content, template, TextCell);
    list.dataProvider = ['a', 'b'];
    expect(content.children.map(({ name }) => name)).toEqual(['0a', '1b']);
  });
});
