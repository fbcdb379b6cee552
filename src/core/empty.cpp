namespace { [[maybe_unused]] int none; }
