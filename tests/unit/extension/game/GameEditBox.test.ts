import { afterEach, expect, it, vi } from 'vitest';
import { LanguageType } from '#core/constant/LanguageType';
import { Node } from '#engine/scene/Node';
import { GameEditBox } from '#extension/game/GameEditBox';
import { prefabTexts } from '#extension/game/GameLabel';
import { variantChoice } from '#extension/game/languageVariant';

afterEach(() => vi.restoreAllMocks());

it("shows the prefab's placeholder in the player's language", () => {
  vi.spyOn(variantChoice, 'language').mockReturnValue(LanguageType.English);
  vi.spyOn(prefabTexts, 'getPrefab').mockImplementation((source) => (source === '请输入' ? 'Type' : source));
  const scene = new Node();
  scene.becomeRoot();
  const node = new Node();
  const box = node.addComponent(GameEditBox, { placeholder: '请输入' });
  scene.addChild(node);
  expect(box.placeholder).toBe('Type');
});
