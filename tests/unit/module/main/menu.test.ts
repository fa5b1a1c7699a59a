import { expect, it } from 'vitest';
import entrances from '#assets/entrance/prefabs/commonEntranceView';
import heroes from '#assets/hero/prefabs/heroMainView';
import { menu } from '#module/main/menu';
import { Feature } from '#proxy/proto/CommonProto';

it.each([
  [Feature.Hero, heroes],
  [Feature.Campaign, entrances],
])('the menu names the page of feature %i as its title does', (feature, page) => {
  const name = menu.find((entry) => entry.feature === feature)!.words;
  expect(JSON.stringify(page)).toContain(`"${[...name].join(' ')}"`);
});
