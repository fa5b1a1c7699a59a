export default {
  变身天赋: 'Talents',
  还没有变身天赋: 'No talents',
  '变身${0}级': 'Transform level ${0}',
};
