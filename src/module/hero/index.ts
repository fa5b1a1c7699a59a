import './HeroDataLoader';
