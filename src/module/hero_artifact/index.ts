import './HeroArtifactDataLoader';
