import { LanguageType } from '#core/constant/LanguageType';
import { openMessages, openStage } from '#core/stage/openStage';
import { offerTestHandle } from '#core/stage/testHandle';
import { buildNode } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { prefabTexts } from '#extension/game/GameLabel';
import { variantChoice } from '#extension/game/languageVariant';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { MathLabel } from '#framework/view/text/MathLabel';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n, setGetCodeFun } from '#runtime/i18n';
import { english } from './english';
import { GalleryPanel } from './GalleryPanel';
import { live, pages } from './pages';
import { fillSampleTables } from './sampleTables';
import '#module/bag/ItemDataLoader';
import '#module/common/ResourceBarConfig';
import '#module/common/entites/loader/CurrencyDataLoader';
import '#module/hero/HeroDataLoader';

/** A row of the lists: shows its number. */
class GalleryRow extends BaseItemRender<{ id: number }> {
  override dataChanged(): void {
    const label = this.node.find('rowText')?.getComponent(Label);
    if (label) label.string = i18n('第 ${0} 行', this.data.id);
  }
}

/** "gallery.html?lang=en#texts" */
if (new URLSearchParams(location.search).get('lang') === 'en') {
  const translate = (text: string) => english[text] ?? text;
  variantChoice.language = () => LanguageType.English;
  prefabTexts.getPrefab = translate;
  setGetCodeFun(translate);
}

/** Links to all pages, for an address that names none. */
const index = document.createElement('nav');
index.append(
  ...Object.keys(pages).map((name) =>
    Object.assign(document.createElement('a'), { href: `#${name}`, textContent: name }),
  ),
);

const root = await openStage(document.getElementById('game') as HTMLElement);
openMessages();
fillSampleTables();
let page: Node | undefined;

/** Replaces the page that shows, and fills the new one with data. */
function show(name: string): void {
  index.remove();
  page?.destroy();
  page = buildNode({
    name: 'page',
    size: [720, 1280],
    widget: { top: 0, bottom: 0, left: 0, right: 0 },
    children: [...(pages[name]?.() ?? [])],
  });
  root.addChild(page, 0);
  activate(page);
  live[name]?.(page);
}

/** Connects the buttons with the counter of taps, and fills the parts that several pages share. */
function activate(page: Node): void {
  let taps = 0;
  for (const button of page.getComponentsInChildren(GameButton)) {
    button.addListener(BtnEventType.OnTouchTap, () => {
      taps++;
      const label = page.find('taps')?.getComponent(Label);
      if (label) label.string = String(taps);
    });
  }
  const fill = (name: string, count: number) => {
    const list = page.find(name)?.getComponent(ScrollerListComponent);
    list?.setItemComponent(GalleryRow);
    list?.setData(Array.from({ length: count }, (_, id) => ({ id })));
  };
  fill('long', 10_000);
  fill('grid', 500);
  fill('none', 0);
  const counter = page.find('counter')?.getComponent(MathLabel);
  if (counter) counter.value = 123_456;
  const grey = page.find('greyed');
  if (grey) UIUtils.setGrey(grey, true);
}

function showAddress(): void {
  const name = location.hash.slice(1);
  if (name) show(name);
  else document.body.append(index);
}
window.addEventListener('hashchange', showAddress);
showAddress();

offerTestHandle({
  pages: Object.keys(pages),
  show,
  toast: (text: string) => PopMgr.Ins.show(text),
  openPanel: (words?: string) =>
    UIMgr.Ins.open(GalleryPanel, UILayerType.View, words ? { words } : undefined),
});
document.documentElement.dataset.ready = 'yes';
