import { expect, it } from 'vitest';
import { guildFlag } from '#assets/component/guildFlag';
import { GuildFlag } from '#component/guild/GuildFlag';
import { buildNode } from '#engine/prefab/build';
import { GameSprite } from '#extension/game/GameSprite';
import { clock } from '#runtime/Clock';
import { openStage, root } from '../../module/common/view/stage';

it('never shows another guild’s flag while the new one loads', async () => {
  openStage();
  const node = root!.addChild(buildNode(guildFlag('flag', 100)));
  const emblem = node.find('avatarIconImg')!.getComponent(GameSprite)!;
  const flag = node.getComponent(GuildFlag)!;
  flag.data = { avatar: 'gonghui_img_qizi2' };
  await clock.advance(1000);
  const last = emblem.spriteFrame;
  expect(last).toBeDefined();
  flag.data = { avatar: 'gonghui_img_qizi3' };
  expect(emblem.spriteFrame).toBeUndefined();
  await clock.advance(1000);
  expect([undefined, last]).not.toContain(emblem.spriteFrame);
});
