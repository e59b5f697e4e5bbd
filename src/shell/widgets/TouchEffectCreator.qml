import Velmina

TouchEffectCreator {}
