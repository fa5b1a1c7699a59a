import { ColorType } from '#proxy/proto/CommonProto';
import { Profession, Race } from '#proxy/proto/HeroProto';

/** One hero, whatever its stars. */
export interface Kind {
  /** Shared by all codes of the hero. */
  readonly kind: number;
  /** Names the model and the portraits. */
  readonly model: string;
  readonly name: string;
  readonly english: string;
  readonly race: Race;
  readonly profession: Profession;
  readonly color: ColorType;
}

type Entry = readonly [model: string, name: string, english: string];
/** A simple, a rare and a legendary hero. */
type Three = readonly [Entry, Entry, Entry];

const heroes: readonly (readonly [Race, readonly (readonly [Profession, Three])[]])[] = [
  [
    Race.Fire,
    [
      [
        Profession.Warrior,
        [
          ['boar', '红鬃猪', 'Redbristle'],
          ['bear', '炎掌熊', 'Emberpaw'],
          ['tiger-face', '赤焰虎', 'Blaze Tiger'],
        ],
      ],
      [
        Profession.Enchanter,
        [
          ['turtle', '火山龟', 'Lavashell'],
          ['bison', '赤角牛', 'Cinderhorn'],
          ['dragon', '守焰龙', 'Flame Warden'],
        ],
      ],
      [
        Profession.Assassinator,
        [
          ['chipmunk', '火花鼠', 'Sparkstripe'],
          ['fox', '夜火狐', 'Nightfire Fox'],
          ['leopard', '流火豹', 'Meteor Leopard'],
        ],
      ],
      [
        Profession.Pastor,
        [
          ['monkey-face', '焰火猴', 'Firecracker'],
          ['cat-face', '灶火猫', 'Hearthcat'],
          ['phoenix-bird', '浴火凤凰', 'Phoenix'],
        ],
      ],
      [
        Profession.Assistor,
        [
          ['rooster', '报晓鸡', 'Dawncaller'],
          ['sun-with-face', '暖阳', 'Kindly Sun'],
          ['person-genie', '灯火精灵', 'Lamp Spirit'],
        ],
      ],
      [
        Profession.Shooter,
        [
          ['lady-beetle', '火点虫', 'Cinderdot'],
          ['parrot', '红羽鹦鹉', 'Scarlet Beak'],
          ['eagle', '灼日鹰', 'Sunscorch Eagle'],
        ],
      ],
    ],
  ],
  [
    Race.Water,
    [
      [
        Profession.Warrior,
        [
          ['seal', '浪花海豹', 'Splash'],
          ['polar-bear', '冰原熊', 'Frostbear'],
          ['shark', '怒潮鲨', 'Tide Reaver'],
        ],
      ],
      [
        Profession.Enchanter,
        [
          ['hippopotamus', '河湾河马', 'Riverbulk'],
          ['elephant', '甘霖象', 'Raincaller'],
          ['whale', '深海巨鲸', 'Deepward Whale'],
        ],
      ],
      [
        Profession.Assassinator,
        [
          ['frog', '荷叶蛙', 'Lilyleap'],
          ['otter', '溪影獭', 'Brookshade'],
          ['crocodile', '沼泽鳄', 'Marshjaw'],
        ],
      ],
      [
        Profession.Pastor,
        [
          ['penguin', '雪球企鹅', 'Snowball'],
          ['jellyfish', '幽光水母', 'Glimmerjelly'],
          ['octopus', '八臂法师', 'Eightarm Mage'],
        ],
      ],
      [
        Profession.Assistor,
        [
          ['duck', '小黄鸭', 'Puddle'],
          ['swan', '湖心天鹅', 'Lakeheart Swan'],
          ['person-fairy', '清泉仙子', 'Spring Fairy'],
        ],
      ],
      [
        Profession.Shooter,
        [
          ['squid', '喷墨鱿鱼', 'Inkshot'],
          ['flamingo', '霞羽火烈鸟', 'Rosewing'],
          ['snowman-without-snow', '雪弹手', 'Snowslinger'],
        ],
      ],
    ],
  ],
  [
    Race.Soil,
    [
      [
        Profession.Warrior,
        [
          ['ram', '硬角羊', 'Hardhorn'],
          ['gorilla', '碎石猩', 'Stonebreaker'],
          ['t-rex', '霸王龙', 'Tyrant King'],
        ],
      ],
      [
        Profession.Enchanter,
        [
          ['cow-face', '奶牛阿花', 'Blossom'],
          ['rhinoceros', '铁甲犀', 'Ironhide'],
          ['mammoth', '远古猛犸', 'Old Mammoth'],
        ],
      ],
      [
        Profession.Assassinator,
        [
          ['hedgehog', '滚刺猬', 'Pinroller'],
          ['raccoon', '蒙面浣熊', 'Masked Bandit'],
          ['ninja', '影忍', 'Shadow Ninja'],
        ],
      ],
      [
        Profession.Pastor,
        [
          ['beaver', '筑坝狸', 'Damwright'],
          ['koala', '桉叶考拉', 'Gumleaf'],
          ['panda', '竹林大师', 'Bamboo Sage'],
        ],
      ],
      [
        Profession.Assistor,
        [
          ['hamster', '囤粮仓鼠', 'Cheeks'],
          ['sloth', '慢慢', 'Slowpoke'],
          ['sauropod', '长颈慈龙', 'Gentle Giant'],
        ],
      ],
      [
        Profession.Shooter,
        [
          ['kangaroo', '跳跳袋鼠', 'Hopshot'],
          ['robot', '齿轮炮手', 'Gear Gunner'],
          ['orangutan', '投石猩王', 'Boulder King'],
        ],
      ],
    ],
  ],
  [
    Race.Wind,
    [
      [
        Profession.Warrior,
        [
          ['dog-face', '小旋风', 'Whirlypup'],
          ['wolf', '疾风狼', 'Galewolf'],
          ['moose', '风林鹿王', 'Windwood King'],
        ],
      ],
      [
        Profession.Enchanter,
        [
          ['pig-face', '云朵猪', 'Cloudpig'],
          ['giraffe', '望风长颈鹿', 'Highwatch'],
          ['dragon-face', '青云龙', 'Azure Dragon'],
        ],
      ],
      [
        Profession.Assassinator,
        [
          ['mouse-face', '闪电鼠', 'Quickwhisker'],
          ['black-cat', '月影猫', 'Moonshade'],
          ['zebra', '幻纹斑马', 'Blurstripe'],
        ],
      ],
      [
        Profession.Pastor,
        [
          ['butterfly', '风铃蝶', 'Windchime'],
          ['owl', '星夜枭', 'Starlit Owl'],
          ['unicorn', '极光独角兽', 'Aurora Unicorn'],
        ],
      ],
      [
        Profession.Assistor,
        [
          ['rabbit-face', '蒲公英兔', 'Dandelion'],
          ['peacock', '彩屏孔雀', 'Prismtail'],
          ['person-elf', '风语者', 'Windspeaker'],
        ],
      ],
      [
        Profession.Shooter,
        [
          ['honeybee', '蜂针手', 'Stinger'],
          ['deer', '林间弓手', 'Gladebow'],
          ['llama', '飓风羊驼', 'Tempest Llama'],
        ],
      ],
    ],
  ],
];

/** Colours of the three heroes of a profession, except for those below. */
const colors = [ColorType.EColorTypeBlue, ColorType.EColorTypePurple, ColorType.EColorTypeOrange] as const;
const exceptions: readonly (readonly [ColorType, string])[] = [
  [ColorType.EColorTypeWhite, 'chipmunk frog hamster dog-face'],
  [
    ColorType.EColorTypeGreen,
    'boar rooster lady-beetle duck seal squid ram hedgehog kangaroo mouse-face rabbit-face honeybee',
  ],
  [
    ColorType.EColorTypeRed,
    'dragon tiger-face person-genie person-fairy shark octopus panda mammoth ninja llama dragon-face person-elf',
  ],
  [ColorType.EColorTypeLegend, 'phoenix-bird whale t-rex unicorn'],
];
const colorOf = new Map(
  exceptions.flatMap(([color, models]) => models.split(' ').map((model) => [model, color])),
);

/** The best come first: screens that advertise a hero show one of the first three. */
export const roster: readonly Kind[] = heroes
  .flatMap(([race, professions]) =>
    professions.flatMap(([profession, three]) =>
      three.map(([model, name, english], place) => {
        const color = colorOf.get(model) ?? colors[place];
        return { model, name, english, race, profession, color };
      }),
    ),
  )
  .sort((a, b) => b.color - a.color)
  .map((hero, place) => ({ kind: place + 1, ...hero }));
