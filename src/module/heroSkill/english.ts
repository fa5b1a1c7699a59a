export default {
  主动: 'Active',
  被动: 'Passive',
  '【基础技能】': 'Basic Skill',
  '【觉醒技能】': 'Awakened Skill',
  后可觉醒技能: 'awakens the skill',
  觉醒新技能: 'Skill awakened',
  '激 活': 'Activate',
};
