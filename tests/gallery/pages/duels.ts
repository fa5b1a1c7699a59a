import * as kit from '#assets/component/index';
import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import type { NodeSpec } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import type { DuelNames } from '#module/battle/items/DuelItem';
import { QualifyingStageItem } from '#module/qualifying/items/QualifyingStageItem';
import { part } from './fill';

const names: DuelNames = {
  heads: ['headL', 'headR'],
  names: ['nameL', 'nameR'],
  scores: ['scoreL', 'scoreR'],
  replay: 'watch',
};

const winner = (i: number): NodeSpec => ({
  name: `winner${i}`,
  children: [
    kit.picture('figure', `icon/person-${['mage', 'elf', 'fairy'][i - 1]}`, { size: [140, 140], y: 66 }),
    kit.text('winnerName', ['旅行者小满', '青柠', '风铃'][i - 1], { size: [180, 36], y: -28 }),
  ],
});

/** Parts of arenas and rankings. */
export const duels: Record<string, () => NodeSpec['children']> = {
  duels: () => [
    kit.backdrop('hall'),
    kit.leagueBadge('badge', { y: 510, size: [180, 180] }),
    kit.podium([winner(1), winner(2), winner(3)], { y: 60 }),
    kit.card('rowsOfDuels', { y: -260, size: [672, 620] }),
    { ...kit.foeRow('foe'), y: -30 },
    { ...kit.duelRow('won', names), y: -180 },
    { ...kit.duelRow('lost', names), y: -340 },
  ],
};

const head = (row: Node, name: string, avatar: string, level: number) => {
  part(row, name, PlayerHeadDataComponent).data = { baseInfo: { playerId: 1, level, avatar } as never };
};

function fillDuel(row: Node, isWon: boolean): void {
  const pictures = ['qualifying/ui/auto/gj_img_shengli', 'qualifying/ui/auto/gj_img_shibai'];
  if (!isWon) pictures.reverse();
  ['leftResultImg', 'rightResultImg'].forEach((name, i) => {
    part(row, name, GameSprite).source = pictures[i];
  });
  if (!isWon) row.find('itemBg')?.setScale(-1, 1);
  head(row, 'headL', 'fox', 84);
  head(row, 'headR', 'shark', 91);
  part(row, 'nameL', Label).string = '旅行者小满';
  part(row, 'nameR', Label).string = 'Maggy of the Meadows';
  part(row, 'scoreL', GameRichText).string = '积分：1648<color=#47d222>(+17)</color>';
  part(row, 'scoreR', GameRichText).string = '积分：1634<color=#ff4e4e>(-17)</color>';
  part(row, 'battleDate', Label).string = '12:40';
}

export const liveDuels: Record<string, (page: Node) => void> = {
  duels: (page) => {
    part(page, 'badge', QualifyingStageItem).level = 14;
    fillDuel(page.find('won') as Node, true);
    fillDuel(page.find('lost') as Node, false);
    const foe = page.find('foe') as Node;
    head(foe, 'playerHead', 'tiger', 103);
    part(foe, 'playerName', Label).string = '云朵面包';
    part(foe, 'playerFight', Label).string = '23.7万';
    part(foe, 'playerScore', Label).string = '1688';
  },
};
