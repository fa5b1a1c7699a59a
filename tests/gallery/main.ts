import { openMessages, openStage } from '#core/stage/openStage';
import { offerTestHandle } from '#core/stage/testHandle';
import { buildNode } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { MathLabel } from '#framework/view/text/MathLabel';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { GalleryPanel } from './GalleryPanel';
import { pages } from './pages';

/** A row of the lists: shows its number. */
class GalleryRow extends BaseItemRender<{ id: number }> {
  override dataChanged(): void {
    const label = this.node.find('rowText')?.getComponent(Label);
    if (label) label.string = `第 ${this.data.id} 行`;
  }
}

const root = await openStage(document.getElementById('game') as HTMLElement);
openMessages();
let page: Node | undefined;

/** Shows a page of the gallery, live. */
function show(name: string): void {
  page?.destroy();
  page = buildNode({ name: 'page', size: [720, 1280], children: [...(pages[name]?.() ?? [])] });
  root.addChild(page, 0);
  enliven(page);
}

function enliven(on: Node): void {
  let taps = 0;
  for (const button of on.getComponentsInChildren(GameButton)) {
    button.addListener(BtnEventType.OnTouchTap, () => {
      taps++;
      const label = on.find('taps')?.getComponent(Label);
      if (label) label.string = String(taps);
    });
  }
  const fill = (name: string, count: number) => {
    const list = on.find(name)?.getComponent(ScrollerListComponent);
    list?.setItemComponent(GalleryRow);
    if (list) list.dataProvider = Array.from({ length: count }, (_, id) => ({ id }));
  };
  fill('long', 10_000);
  fill('grid', 500);
  fill('none', 0);
  const counter = on.find('counter')?.getComponent(MathLabel);
  if (counter) counter.value = 123_456;
  const grey = on.find('grey');
  if (grey && name_() === 'pictures') UIUtils.setGrey(grey, true);
}

const name_ = () => location.hash.slice(1) || 'buttons';
window.addEventListener('hashchange', () => show(name_()));
show(name_());

offerTestHandle({
  pages: Object.keys(pages),
  show,
  toast: (text: string) => PopMgr.Ins.show(text),
  openPanel: (words?: string) =>
    UIMgr.Ins.open(GalleryPanel, UILayerType.View, words ? { words } : undefined),
});
document.documentElement.dataset.ready = 'yes';
