import Velmina

TestFooterMain {}
