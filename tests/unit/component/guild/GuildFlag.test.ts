import { expect, it } from 'vitest';
import { guildFlag } from '#assets/component/guildFlag';
import { rankRow } from '#assets/component/rankRow';
import { GuildFlag } from '#component/guild/GuildFlag';
import { RnakSubViewItem } from '#component/player/RnakSubViewItem';
import { buildNode } from '#engine/prefab/build';
import { runFrame } from '#engine/scene/frame';
import type { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { clock } from '#runtime/Clock';
import { openStage, root } from '../../module/common/view/stage';

function showInFlag(node: Node, avatar: string): void {
  node.getComponent(GuildFlag)!.data = { avatar };
}

function showInRanking(node: Node, avatar: string): void {
  const rankData = Object.assign(new CommonRankItem_GameDef_S2C(), { guildBaseInfo: { avatar } });
  node.getComponent(RnakSubViewItem)!.data = { rankData, keyString: '' };
}

// Each case has its own emblems, as those of the other one are loaded by then.
it.each([
  ['flag', guildFlag('flag', 100), 'avatarIconImg', showInFlag, [2, 3]],
  ['row of a ranking', rankRow('row'), 'guild_avatar', showInRanking, [4, 5]],
])(
  'a %s never shows another guild’s emblem while the new one loads',
  async (_, spec, name, show, emblems) => {
    const [first, second] = emblems.map((number) => `gonghui_img_qizi${number}`);
    openStage();
    const node = root!.addChild(buildNode(spec));
    const emblem = node.find(name)!.getComponent(GameSprite)!;
    show(node, first);
    await clock.advance(1000);
    const last = emblem.spriteFrame;
    expect(last).toBeDefined();
    show(node, second);
    runFrame(0.01);
    expect(emblem.spriteFrame).toBeUndefined();
    await clock.advance(1000);
    expect([undefined, last]).not.toContain(emblem.spriteFrame);
  },
);
