import { beforeEach, expect, it, vi } from 'vitest';
import { skillIcon } from '#assets/component/skillIcon';
import { SkillItemComponent, type SkillItemData } from '#component/attr/SkillItemComponent';
import { SkillBaseLO } from '#config/table/skills';
import { TouchType } from '#engine/input/EventTouch';
import { buildNode } from '#engine/prefab/build';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { UIMgr } from '#framework/view/UIMgr';
import { SkillActionType } from '#proxy/proto/BattleProto';
import { fillTable } from '../../config/fillTable';
import { FakeLoads } from '../../extension/game/FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();
const [NORMAL, ACTIVE, PASSIVE] = [1, 2, 3];

const addSkill = () =>
  scene.addChild(buildNode(skillIcon('skill'))).getComponent(SkillItemComponent) as SkillItemComponent;

/** Name of the picture on a part of the icon; undefined while the part is hidden. */
function pictureOf({ node }: SkillItemComponent, name: string): string | undefined {
  const part = node.find(name);
  const { source = '' } = part?.getComponent(GameSprite) ?? {};
  return part?.active ? source.replace(/.*jspy_img_/, '').replace(/\.png$/, '') : undefined;
}

beforeEach(() => {
  new FakeLoads();
  fillTable(SkillBaseLO, [
    { id: NORMAL, name: 'bite', action: SkillActionType.Normal },
    { id: ACTIVE, name: 'roar', action: SkillActionType.Action },
    { id: PASSIVE, name: 'mane', action: SkillActionType.Passive },
  ]);
});

it.each<[SkillItemData, ...(string | undefined)[]]>([
  [{ code: ACTIVE }, 'jinengk1', 'zbdkhong', undefined],
  [{ code: PASSIVE }, 'jinengk2', undefined, 'zbdkh'],
  [{ code: NORMAL, unlock: true }, 'jinengk2', undefined, 'zbdkh'],
  [{ code: ACTIVE, unlock: false }, 'jinengkhui', 'zbdkhui', undefined],
  [{ code: PASSIVE, unlock: false, showSkillType: false }, 'jinengkhui', undefined, undefined],
])('draws %o with the frame %s and the badges %s, %s', (data, ...pictures) => {
  const skill = addSkill();
  skill.data = data;
  const shown = ['skillFrame', 'activeSkill', 'passiveSkill'].map((name) => pictureOf(skill, name));
  expect(shown).toEqual(pictures);
});

it('keeps neither frame nor badge of a skill that was taken out', () => {
  const skill = addSkill();
  const pictures = () => ['skillFrame', 'activeSkill', 'passiveSkill'].map((name) => pictureOf(skill, name));
  skill.reset();
  const empty = pictures();
  skill.data = { code: ACTIVE };
  skill.reset();
  expect([pictures(), empty[0]]).toEqual([empty, 'kit/cell_0']);
});

it('opens the details on a tap, and shows nothing for an unknown skill', () => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockImplementation(() => {});
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const skill = addSkill();
  skill.data = { code: ACTIVE };
  skill.node.emit(TouchType.TOUCH_END);
  skill.blockTouch = true;
  skill.node.emit(TouchType.TOUCH_END);
  skill.blockTouch = false;
  skill.data = { code: 99 };
  skill.node.emit(TouchType.TOUCH_END);
  expect(open).toHaveBeenCalledOnce();
  expect([
    skill.node.find('skillName')?.getComponent(Label)?.string,
    skill.data,
    error.mock.calls.length,
  ]).toEqual(['', undefined, 1]);
  vi.restoreAllMocks();
});
