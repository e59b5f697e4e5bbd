import Velmina

LoadingStage {}
