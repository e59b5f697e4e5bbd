import Velmina

LoadingStage { ill: true }
