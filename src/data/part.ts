// What this part gives to the house: its counters, red dots, rewards and screens. It imports managers, never views.
export {}
